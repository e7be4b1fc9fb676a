/**
 * English words for the account screens: deletion, login details, privacy, group invites, data
 * export and surveys. They reach the app through the later table, so they are not among the texts
 * present at start, and a test fails if a file loaded at start names one of these keys. A key's
 * prefix doesn't tell its file: common.success stands here and counts as a later text too. Each
 * key may stand in one English file only, and other languages must follow the English order and
 * keep values such as {{title}}.
 */
export const account = {
  'deleteAccount.title': 'Delete Account',
  'deleteAccount.message':
    'Deleting your account will delete all of the content you have created. It will be completely irrecoverable. Are you sure you want to delete your account?',
  'deleteAccount.messageFinalConfirmation': 'Are you sure?',
  'deleteAccount.mayBeDone': 'The connection broke. Your account may have been deleted all the same.',
  'deleteAccount.buttonLabel': 'Yes, delete my account',
  'loginInfo.title': 'Login Information',
  'loginInfo.message': 'Enter your current password to change your email or password.',
  'loginInfo.buttonLabel': 'Save',
  'loginInfo.successTitle': 'Successfully updated',
  'privacySettings.title': 'Privacy',
  'privacySettings.message':
    'Please review your profile visibility settings and select who may see your profile details.',
  'privacySettings.buttonLabel': 'Save',
  'privacySettings.successTitle': 'Successfully updated',
  'groupInviteSetting.title': 'Group Invites',
  'groupInviteSetting.message':
    'Currently every member of the community can invite you to join their groups. Optionally, you may restrict group invites to your connections only.',
  'groupInviteSetting.buttonLabel': 'Save',
  'groupInviteSetting.successTitle': 'Successfully updated',
  'exportData.title': 'Request Data Export',
  'exportData.message':
    'You may download a copy of all data you have created on this platform. Click the button below to start a new request. An email will be sent to you to verify the request. Then the site admin will review your request and if approved, a zip file will be generated and emailed to you.',
  'exportData.buttonLabel': 'Request Data Export',
  'exportData.success': 'Done. Please check your email',
  'common.success': 'Done',
  'survey.errorMessage': 'That couldn’t be sent. Your answers are still here.',
  'survey.successMessage': 'Thank you! Your answers to “{{title}}” have arrived.',
};
