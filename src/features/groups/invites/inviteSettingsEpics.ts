import { errorToAction } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import { AccountSettingsTabs } from '../../notifications/accountSettings/accountSettingsSlice';
import {
  groupInviteSettingsFetchFailure,
  groupInviteSettingsFetchSuccess,
  groupInviteSettingsLoading,
  groupInviteSettingsUpdateFailure,
  groupInviteSettingsUpdateLoading,
  groupInviteSettingsUpdateSuccess,
} from './inviteSettingsActions';

export const loadGroupInviteSettings = createEpic({
  trigger: on('GROUP_INVITE_SETTINGS_FETCH_REQUEST'),
  loadingActionBuilder: groupInviteSettingsLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getAccountSettings(AccountSettingsTabs.groupInvite),
  successActionBuilder: (_action, form) => groupInviteSettingsFetchSuccess(form),
  errorActionBuilder: error => errorToAction(error, groupInviteSettingsFetchFailure),
});

export const updateGroupInviteSettings = createEpic({
  trigger: on('GROUP_INVITE_SETTINGS_UPDATE_REQUEST'),
  loadingActionBuilder: groupInviteSettingsUpdateLoading,
  requestPromiseBuilder: ({ params }, _state, api) =>
    api.updateAccountSettings(AccountSettingsTabs.groupInvite, params),
  successActionBuilder(_action, answer) {
    const messages = Object.values(answer.error ?? {}); // refused with a friendly status
    return messages.length > 0
      ? groupInviteSettingsUpdateFailure(messages.join('\n'))
      : groupInviteSettingsUpdateSuccess(answer);
  },
  errorActionBuilder: error => errorToAction(error, groupInviteSettingsUpdateFailure),
});
