/**
 * Words for member connections, profiles, reports, invitations and viewing as another member,
 * merged into the later table. Some are only the front half of a phrase: the date or name is put
 * after them by the caller, so they hold no placeholder. Where one does stand, as {{url}}, the
 * translations test demands it in each other language too.
 */
export const members = {
  'members.joined': 'Joined', // a date follows
  'members.add': 'Connect',
  'members.remove': 'Remove connection',
  'members.cancel': 'Withdraw request',
  'members.accept': 'Accept request',
  'members.reject': 'Decline request',
  'members.connected': 'Connected',
  'members.follow': 'Follow',
  'members.unfollow': 'Unfollow',
  'members.following': 'Following',
  'members.message': 'Send message',
  'members.viewText': 'View members',
  'profile.filterReport': 'Report',
  'profile.filterBlock': 'Block',
  'profile.filterBlocked': 'Blocked',
  'profile.filterBlockMember': 'Block member',
  'profile.filterBlockMembers': 'Block members',
  'profile.filterTopics': 'Topics',
  'profile.enterSocialUrl': 'Enter your {{url}} address',
  'report.title_member': 'Report member',
  'emailInvites.sendDisabled': 'Invitations aren’t available here',
  'emailInvites.sendDisabledMessage': 'Invitations can’t be sent in the preview.',
  'viewAs.viewAs': 'View as this member',
  'viewAs.viewingAs': 'Viewing as', // a name follows
  'viewAs.switch': 'Switching…',
  'viewAs.switchBack': 'Switch back',
  'viewAs.restoreMessage': 'Switch back to', // a name follows
};
