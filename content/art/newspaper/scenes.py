import random
W,H=952,524
def svg(name,body,defs=''):
    open(name+'.svg','w').write(f'<svg xmlns="http://www.w3.org/2000/svg" width="{W}" height="{H}" viewBox="0 0 {W} {H}">\n<defs>{defs}</defs>\n{body}\n</svg>\n')
def grad(i,*stops,x2=0,y2=1):
    s=''.join(f'<stop offset="{o}" stop-color="{c}"/>' for o,c in stops)
    return f'<linearGradient id="{i}" x2="{x2}" y2="{y2}">{s}</linearGradient>'
def blur(i,d): return f'<filter id="{i}" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="{d}"/></filter>'
def bokeh(r,n,colors,y0,y1,s0=10,s1=34):
    out=''
    for _ in range(n):
        out+=f'<circle cx="{r.randint(0,W)}" cy="{r.randint(y0,y1)}" r="{r.randint(s0,s1)}" fill="{r.choice(colors)}" opacity="{r.uniform(.18,.6):.2f}"/>'
    return out

# Showroom: luxury goods. Warm evening town behind a window, a lit stage.
r=random.Random(3)
sky=grad('s',(0,'#2B2A6B'),(.55,'#C7567E'),(1,'#FFC27A'))
town=''
x=-10
while x<W:
    w=r.randint(46,92); h=r.randint(90,230)
    town+=f'<rect x="{x}" y="{350-h}" width="{w}" height="{h+10}" fill="{r.choice(["#3B2F63","#4A3569","#57396B"])}"/>'
    for yy in range(350-h+14,336,24):
        for xx in range(x+10,x+w-10,18):
            if r.random()<.55: town+=f'<rect x="{xx}" y="{yy}" width="9" height="12" fill="#FFE2A0" opacity=".85"/>'
    x+=w+r.randint(2,12)
svg('Town',f'<rect width="{W}" height="{H}" fill="url(#s)"/><g filter="url(#b)">{town}</g><rect y="346" width="{W}" height="180" fill="url(#f)"/><ellipse cx="690" cy="455" rx="270" ry="52" fill="#FFF2C9" opacity=".45" filter="url(#c)"/><g filter="url(#b)">{bokeh(r,16,["#FFD98A","#FF9E7A","#FFF4D6"],300,380,8,22)}</g>',sky+grad('f',(0,'#6B3E63'),(1,'#2C1B3D'))+blur('b',3)+blur('c',16))

# Casino and money: dark room, rows of bulbs, lights out of focus.
r=random.Random(8)
bulbs=''.join(f'<circle cx="{x}" cy="{y}" r="9" fill="#FFE27A"/>' for y in (46,150) for x in range(20,W,44))
svg('Casino',f'<rect width="{W}" height="{H}" fill="url(#s)"/><g filter="url(#b)"><rect y="34" width="{W}" height="128" fill="#8E1F6B" opacity=".7"/>{bulbs}{bokeh(r,34,["#FF4FA0","#FFC84A","#59D0FF","#B45CFF"],180,400)}</g><rect y="400" width="{W}" height="130" fill="url(#f)"/>',grad('s',(0,'#3A0B4E'),(1,'#14062B'))+grad('f',(0,'#0E6B3F'),(1,'#064027'))+blur('b',5))

# Gala: golden curtain and two spotlights.
folds=''.join(f'<rect x="{x}" width="34" height="430" fill="url(#fold)"/>' for x in range(0,W,34))
svg('Gala',f'<g filter="url(#b)">{folds}</g><polygon points="120,-10 170,-10 560,440 260,440" fill="#FFF9D8" opacity=".32" filter="url(#c)"/><polygon points="832,-10 782,-10 420,440 860,440" fill="#FFF9D8" opacity=".32" filter="url(#c)"/><rect y="424" width="{W}" height="100" fill="url(#f)"/><ellipse cx="480" cy="470" rx="430" ry="44" fill="#FFE9A6" opacity=".5" filter="url(#c)"/>',grad('fold',(0,'#8E1230'),(.5,'#D32B4B'),(1,'#7A0E28'),x2=1,y2=0)+grad('f',(0,'#7A4A12'),(1,'#3B2006'))+blur('b',1.5)+blur('c',14))

# Dressing room: lockers, hooks and a bench.
lock=''
for i,x in enumerate(range(-20,W,136)):
    lock+=f'<rect x="{x}" y="60" width="128" height="330" rx="6" fill="{"#5F86A8" if i%2 else "#557A9B"}"/><rect x="{x+14}" y="84" width="100" height="8" fill="#3C5A76"/><rect x="{x+14}" y="102" width="100" height="8" fill="#3C5A76"/><circle cx="{x+108}" cy="230" r="7" fill="#D8E4EE"/>'
svg('DressingRoom',f'<rect width="{W}" height="{H}" fill="url(#s)"/><g filter="url(#b)">{lock}<rect x="0" y="372" width="{W}" height="26" fill="#C98B4E"/><rect x="0" y="398" width="{W}" height="10" fill="#8C5A2C"/></g><rect y="430" width="{W}" height="100" fill="url(#f)"/><ellipse cx="476" cy="20" rx="420" ry="60" fill="#EAF6FF" opacity=".5" filter="url(#c)"/>',grad('s',(0,'#8FAEC6'),(1,'#3E5A73'))+grad('f',(0,'#4A5F72'),(1,'#2B3B4A'))+blur('b',3)+blur('c',18))

# A small ground somewhere else: hills, trees, a hut and a goal.
r=random.Random(5)
trees=''
for x in range(-10,W,58):
    h=r.randint(54,96); trees+=f'<circle cx="{x+r.randint(-8,8)}" cy="{300-h*.4:.0f}" r="{h*.55:.0f}" fill="{r.choice(["#2E8B45","#3BA04F","#278040"])}"/>'
svg('Village',f'<rect width="{W}" height="{H}" fill="url(#s)"/><g filter="url(#b)"><g fill="#FFFFFF" opacity=".9"><ellipse cx="180" cy="90" rx="90" ry="26"/><ellipse cx="240" cy="74" rx="60" ry="30"/><ellipse cx="700" cy="120" rx="110" ry="24"/><ellipse cx="650" cy="104" rx="56" ry="30"/></g><path d="M0 290 Q220 180 470 270 T952 240 V330 H0Z" fill="#7CC47B"/>{trees}<rect x="560" y="214" width="200" height="92" fill="#F1E2C4"/><polygon points="540,216 780,216 745,168 575,168" fill="#C9472F"/><rect x="590" y="240" width="34" height="30" fill="#6FB4DE"/><rect x="690" y="240" width="34" height="66" fill="#8C5A2C"/></g><rect y="304" width="{W}" height="220" fill="url(#f)"/><g fill="none" stroke="#FFFFFF" stroke-width="7" opacity=".9"><path d="M0 420 H952"/><path d="M70 330 V250 H300 V330" stroke-width="8"/></g>',grad('s',(0,'#5FB8F2'),(1,'#D9F1FF'))+grad('f',(0,'#6CCB4B'),(1,'#2F9A32'))+blur('b',1.6))

# The way out of town: sunrise, a road and a sign. For those who may leave, and those who take the bus.
svg('Road',f'<rect width="{W}" height="{H}" fill="url(#s)"/><g filter="url(#b)"><circle cx="650" cy="250" r="86" fill="#FFF1B8"/><path d="M0 280 Q240 200 480 262 T952 250 V340 H0Z" fill="#6E8FB8"/><path d="M0 306 Q300 250 560 300 T952 290 V360 H0Z" fill="#4F9A63"/></g><rect y="326" width="{W}" height="200" fill="#5FAE55"/><polygon points="610,326 690,326 1010,524 330,524" fill="#59636E"/><g fill="#FFF6D6"><polygon points="646,340 654,340 657,362 643,362"/><polygon points="641,380 659,380 664,416 636,416"/><polygon points="633,440 667,440 676,500 624,500"/></g>',grad('s',(0,'#4E7FC4'),(.6,'#FFC58F'),(1,'#FFE6B8'))+blur('b',3))
