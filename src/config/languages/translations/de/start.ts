/** Shown when the app can’t start, so they are always there. */
export const start = {
  'fxAppBuildTime.appInitializationErrroHeading': 'Die App konnte nicht starten',
  'fxAppBuildTime.appInitializationErrroMessage':
    'Beim Laden ist etwas schiefgegangen. Prüfe deine Verbindung und versuche es gleich noch einmal.',
  'fxAppBuildTime.appInitializationErrroTroubleshootMessage':
    'Wenn es dabei bleibt, hilft meist, die Daten der App zurückzusetzen.',
  'fxAppBuildTime.appInitializationErrroButtonText': 'App-Daten zurücksetzen',
  'fxAppBuildTime.slowStartHeading': 'Die Website lässt auf sich warten',
  'fxAppBuildTime.slowStartMessage':
    'Wir warten noch auf eine Antwort. Warte noch etwas, oder versuche es noch einmal.',
  'fxAppBuildTime.startNotFoundMessage':
    'Die Website antwortet der App nicht. Wer sie betreibt, sollte prüfen, ob das App-Plugin und die Permalinks eingeschaltet sind.',
  'fxAppBuildTime.startRefusedMessage':
    'Die Website lässt die App nicht herein. Wer sie betreibt, kann das in den Sicherheitseinstellungen ändern.',
  'fxAppBuildTime.resetAppCacheTitle': 'App-Daten zurücksetzen?',
  'fxAppBuildTime.resetAppCacheMessage':
    'Du wirst abgemeldet, und alles, was die App auf diesem Gerät gespeichert hat, wird entfernt. Dein Konto bleibt, wie es ist.',
  'fxAppBuildTime.resetAppCacheButton': 'App-Daten zurücksetzen',
  'fxAppBuildTime.crashAlertCancelButton': 'Schließen',
  'fxAppBuildTime.crashAlertTitle': 'Etwas ist schiefgegangen',
  'fxAppBuildTime.crashAlertText': 'Die App hat ein Problem und muss neu starten.',
  'fxAppBuildTime.crashAlertConfirmButton': 'Neu starten',
  'fxAppBuildTime.splashscreenServerError': 'Die Website ist gerade nicht erreichbar.',
  'fxAppBuildTime.noOfflineContent': 'Auf diesem Gerät ist noch nichts gespeichert. Geh bitte einmal online.',
  'fxAppBuildTime.yes': 'Ja',
  'fxAppBuildTime.No': 'Nein',
};
