/** Needed before the site's own texts arrive: start-up errors, maintenance, updates. */
export const start = {
  'fxAppBuildTime.appInitializationErrroHeading': 'We couldn’t start the app',
  'fxAppBuildTime.appInitializationErrroMessage':
    'Something went wrong while loading. Check your connection and try again in a moment.',
  'fxAppBuildTime.appInitializationErrroTroubleshootMessage':
    'If it keeps happening, resetting the app’s data usually helps.',
  'fxAppBuildTime.appInitializationErrroButtonText': 'Reset app data',
  'fxAppBuildTime.slowStartHeading': 'The site is taking its time',
  'fxAppBuildTime.slowStartMessage':
    'We’re still waiting for an answer. You can wait a little longer, or try again.',
  'fxAppBuildTime.startNotFoundMessage':
    'The site doesn’t answer the app. Whoever runs it should check that its app plugin and its permalinks are switched on.',
  'fxAppBuildTime.startRefusedMessage':
    'The site doesn’t let the app in. Whoever runs it can change that in its security settings.',
  'fxAppBuildTime.resetAppCacheTitle': 'Reset app data?',
  'fxAppBuildTime.resetAppCacheMessage':
    'This signs you out and removes everything the app has stored on this device. Your account stays as it is.',
  'fxAppBuildTime.resetAppCacheButton': 'Reset app data',
  'fxAppBuildTime.crashAlertCancelButton': 'Close',
  'fxAppBuildTime.crashAlertTitle': 'Something went wrong',
  'fxAppBuildTime.crashAlertText': 'The app ran into a problem and needs to start again.',
  'fxAppBuildTime.crashAlertConfirmButton': 'Restart',
  'fxAppBuildTime.splashscreenServerError': 'We can’t reach the site at the moment.',
  'fxAppBuildTime.noOfflineContent': 'You have no offline content. Connect to the internet.',
  'fxAppBuildTime.yes': 'Yes',
  'fxAppBuildTime.No': 'No',
  'fxAppBuildTime.devAppInitializationErrroHeading': 'This build couldn’t start',
  'fxAppBuildTime.devAppInitializationErrroMessage': 'Check the site’s address and the app id of this build.',
  'fxAppBuildTime.devAppInitializationErrroButtonText': 'Reset app data',
  'versionControl.title': 'New Version Available',
  'versionControl.message':
    'There is a new version available for download! Please update the app by visiting the App Store',
  'versionControl.buttonLabel': 'Update',
  'empty.maintenanceModeTitle': 'We’ll be right back',
  'empty.appMaintenanceModeDesc':
    'The site is getting some care at the moment. The app opens by itself as soon as it’s done.',
  'offlineToast.noInternet': 'No internet connection',
  'offlineToast.backOnline': 'Back online',
  'sites.title': 'Choose a site',
  'sites.continue': 'Continue',
  'sites.switch': 'Switch site',
  'sites.logout': 'Logout',
  'sites.empty': 'There are no sites for you yet',
  'developer.connected_sites': 'Connected sites',
  'developer.primary_site': 'Primary site',
  'developer.secondary_site': 'Secondary site',
  'developer.secondary_site_not_connected': 'You have not connected any secondary sites',
  'developer.switch_connection': 'Switch connection',
  'developer.test_app_options': 'Test App Options',
};
