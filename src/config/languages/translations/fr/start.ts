/** Shown when the app can’t start, so they are always there. */
export const start = {
  'fxAppBuildTime.appInitializationErrroHeading': 'L’application n’a pas pu démarrer',
  'fxAppBuildTime.appInitializationErrroMessage':
    'Un problème est survenu pendant le chargement. Vérifiez votre connexion et réessayez dans un instant.',
  'fxAppBuildTime.appInitializationErrroTroubleshootMessage':
    'Si cela continue, réinitialiser les données de l’application aide généralement.',
  'fxAppBuildTime.appInitializationErrroButtonText': 'Réinitialiser les données',
  'fxAppBuildTime.slowStartHeading': 'Le site se fait attendre',
  'fxAppBuildTime.slowStartMessage':
    'Nous attendons toujours une réponse. Patientez encore un peu, ou réessayez.',
  'fxAppBuildTime.startNotFoundMessage':
    'Le site ne répond pas à l’application. La personne qui le gère devrait vérifier que l’extension de l’application et les permaliens sont activés.',
  'fxAppBuildTime.startRefusedMessage':
    'Le site n’autorise pas l’accès à l’application. La personne qui le gère peut changer cela dans les réglages de sécurité.',
  'fxAppBuildTime.resetAppCacheTitle': 'Réinitialiser les données ?',
  'fxAppBuildTime.resetAppCacheMessage':
    'Vous devrez vous reconnecter, et tout ce que l’application a enregistré sur cet appareil sera supprimé. Votre compte reste tel quel.',
  'fxAppBuildTime.resetAppCacheButton': 'Réinitialiser les données',
  'fxAppBuildTime.crashAlertCancelButton': 'Fermer',
  'fxAppBuildTime.crashAlertTitle': 'Un problème est survenu',
  'fxAppBuildTime.crashAlertText': 'L’application a rencontré un problème et doit redémarrer.',
  'fxAppBuildTime.crashAlertConfirmButton': 'Redémarrer',
  'fxAppBuildTime.splashscreenServerError': 'Le site est inaccessible pour le moment.',
  'fxAppBuildTime.noOfflineContent':
    'Rien n’est encore enregistré sur cet appareil. Connectez-vous à internet.',
  'fxAppBuildTime.yes': 'Oui',
  'fxAppBuildTime.No': 'Non',
};
