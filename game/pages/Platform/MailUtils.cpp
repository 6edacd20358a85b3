#include "game/pages/Platform/MailUtils.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/net/Mail.h"
#include "engine/storage/Files.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/system/Platform/SystemInfoMail.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {
namespace {

using engine::format;

int CareerInQuestion() { return SceneDirector::Required().SelectedProfile(); }

std::string Escaped(std::string text) {
    for (const auto& [sign, written] : {std::pair{"&", "&amp;"}, {"<", "&lt;"}, {">", "&gt;"}})
        text = engine::ReplaceAll(std::move(text), sign, written);
    return text;
}

std::string Item(std::string_view caption, const std::string& value) {
    return format("<li><b>{}:</b> {}</li>", caption, Escaped(value));
}

std::string AllCareers() {
    std::string list = "<ul>";
    for (const auto& [id, profile] : ProfileManager::Required().profiles)
        list += format(
            "<li> <b>{} ({})</b><ul><li>Nación: {}</li><li>Equipo: {}</li><li>Competición: {}</li>"
            "<li>Backend ID: {}</li></ul></li>",
            id, Escaped(profile.Name), profile.NationID, profile.TeamID, profile.CompetitionID, Escaped(profile.PFID));
    return list + "</ul>";
}

std::string SelectedPlayer() {
    const PlayerMNG& player = PlayerMNG::Required();
    std::string list;
    if (!player.getName().empty()) list += Item("Player name", player.getName());
    if (player.getprofileID() != 0) list += Item("Profile ID", std::to_string(player.getprofileID()));
    if (player.EquipoID() != 0) list += Item("Team ID", std::to_string(player.EquipoID()));
    return list;
}

std::string GameVersion() {
    return std::to_string(SceneDirector::Required().LOCAL_BUNDLE) +
           (OvValues::CURRENT_BUNDLE ? format(" (última {})", OvValues::CURRENT_BUNDLE) : "");
}

std::string Device() {
    const SystemInfoMail device;
    return "<h4>DATOS DEL DISPOSITIVO</h4><ul>" + Item("Versión juego", GameVersion()) +
           Item("Modelo", device.DeviceModel) + Item("SO y versión", device.OperatingSystem) + Item("RAM", device.Ram) +
           Item("VRAM", device.Vram) + Item("Núcleos", device.ProcessorsCount) + "</ul><br><br>";
}

engine::Task<bool> Send(std::string receiver, std::string subject, std::string body, bool isHtml,
                        std::vector<std::string> files, std::string datedAs = "") {
    const BuildSettings::MailAccount& account = BuildSettings::Mail();
    engine::Mail mail{account.sender, {std::move(receiver)}, std::move(subject), std::move(body), isHtml};
    constexpr const char* Failed = "Exception caught in CreateMessageWithAttachment(): ";
    for (const std::string& file : files) {
        auto content = engine::Files::Read(file);
        if (!content) {
            engine::LogError("{}{} is missing", Failed, file);
            co_return false;
        }
        mail.attachments.push_back(
            {file.substr(file.rfind('/') + 1), std::move(*content), datedAs.empty() ? file : datedAs});
    }
    if (account.server.empty()) co_return false;
    const std::string error = co_await engine::SendMail(
        {.host = account.server, .user = account.account, .password = account.password}, std::move(mail));
    const bool isSent = error.empty();
    if (!isSent) engine::LogError("{}{}", Failed, error);
    co_return isSent;
}

}  // namespace

engine::Task<bool> MailUtils::SendSaveData() {
    const PlayerMNG& player = PlayerMNG::Required();
    const std::string& root = engine::Files::DataFolder();
    std::vector<std::string> files = engine::Files::List(format("{}/{}", root, CareerInQuestion()));
    files.push_back(root + "/Profiles");
    return Send(
        BuildSettings::Mail().savesInbox, "CAREER SAVES",
        format("Fecha: {} - Player name:{} - Profile ID:{} - Team ID:{}", engine::Clock::Now().Text().substr(0, 10),
               player.getName(), player.getprofileID(), player.EquipoID()),
        false, std::move(files));
}

engine::Task<bool> MailUtils::SendSaveData(SupportRequest request) {
    const std::string careers = engine::Files::DataFolder() + "/Profiles";
    return Send(BuildSettings::Mail().supportInbox, Subject(request), BuildBody(request), true,
                {request.attachment.empty() ? careers + ".zip" : request.attachment}, careers);
}

std::string MailUtils::Subject(const SupportRequest& request) {
    if (!request.autoRecovery)
        return request.title.empty() ? "[SOPORTE - ERROR] CAREER SAVES"
                                     : format("[SOPORTE - {}] CAREER SAVES", request.title);
    return request.wrongData ? "[ERROR] Error en los datos de competiciones"
                             : "[ERROR] Autorecuperación de error competiciones corrupto";
}

std::string MailUtils::BuildBody(const SupportRequest& request) {
    if (!request.autoRecovery) return BuildBodyOnUserSend(request.email, request.message);
    const auto [colour, text] = request.wrongData ? std::pair{"#ff6700", "MENSAJE AUTOENVIADO POR ERROR EN LOS DATOS"}
                                                  : std::pair{"red", "MENSAJE AUTOENVIADO POR DATOS CORRUPTOS"};
    return format("<h3><b style=\"color:{}\">{}</b></h3><br>{}<br>{}", colour, text, Escaped(request.extraInfo),
                  BuildBodyOnUserSend("", ""));
}

std::string MailUtils::BuildBodyOnUserSend(const std::string& email, const std::string& message) {
    const engine::DateTime now = engine::Clock::Now();
    std::string body =
        "<h4>DATOS DEL JUGADOR</h4><ul>" +
        Item("Fecha", format("{}/{}/{} {:02}:{:02}", now.Day(), now.Month(), now.Year(), now.Hour(), now.Minute()));
    body += CareerInQuestion() < 0 ? AllCareers() : SelectedPlayer();
    if (!email.empty()) body += Item("Enviado por", email);
    if (!message.empty()) body += format("<li><b>Mensaje:</b> <br><pre><i>{}</i></pre></li>", Escaped(message));
    return body + "</ul>" + Device();
}

}  // namespace kickvane
