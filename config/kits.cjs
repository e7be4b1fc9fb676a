const isSet = value => typeof value === 'string' && value.length > 0;

/** Kits of outside services, each with the question whether a build needs it on a system ("ios", "android"). */
const kits = [
  {
    packages: [
      '@react-native-firebase/app',
      '@react-native-firebase/messaging',
      '@react-native-firebase/analytics',
    ],
    isNeeded: (record, os) => isOn(record.firebase, os),
  },
  {
    packages: ['@intercom/intercom-react-native'],
    isNeeded: ({ intercom }, os) => isOn(intercom, os) && isSet(intercom.intercom_app_id),
  },
  {
    packages: ['@bugsnag/expo'],
    isNeeded: ({ bugsnag_bug_reports: reports }, os) =>
      isOn(reports, os) && isSet(reports.project_notifier_api_key),
  },
  { packages: ['react-native-iap'], isNeeded: (record, os) => isOn(record.in_app_purchases, os) },
  {
    packages: ['@react-native-google-signin/google-signin'],
    isNeeded: ({ social_login: ids }, os) =>
      isOn(ids, os) && isSet(ids.google_web_id) && isSet(ids[`google_${os}_id`]),
  },
  {
    packages: ['react-native-fbsdk-next'],
    isNeeded: ({ social_login: ids }, os) => isOn(ids, os) && isSet(ids.facebook_id),
  },
  {
    packages: ['@invertase/react-native-apple-authentication'],
    isNeeded: ({ social_login: ids }, os) => isOn(ids, os) && ids.sign_in_with_apple_enabled === true,
  },
];

function isOn(record, os) {
  return record?.[`is_enabled_${os}`] === true;
}

/** The packages that a build for this record lacks on one system: neither native code nor script. */
const leftOutKits = (record, os) =>
  kits.filter(kit => !kit.isNeeded(record, os)).flatMap(kit => kit.packages);

/** Course systems by the folder of their feature, each with the field that says whether the customer's site has it. */
const courseSystems = {
  learndash: 'is_learndash_app',
  tutor: 'is_tutor_app',
  memberpress: 'is_memberpress_app',
};

/** The course systems whose code a build for this record lacks. Test builds hold all of them. */
const leftOutCourseSystems = record =>
  record.app_type === 'live'
    ? Object.keys(courseSystems).filter(folder => record[courseSystems[folder]] !== true)
    : [];

module.exports = { isOn, leftOutKits, leftOutCourseSystems };
