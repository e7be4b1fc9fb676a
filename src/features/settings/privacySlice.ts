import { type AnyAction, isAction, makeAction } from '@/store/actions';
import { reducersWithResetStateOnActionsProvided } from '@/store/reducerHelpers';

interface Privacy {
  awsAnalytics: boolean; // statistics of what the member uses may be sent
}

interface PrivacyState {
  errorCode: null;
  isFetching: false;
  privacy: Privacy;
}

declare module '@/store/state' {
  interface RootState {
    privacySettings: PrivacyState;
  }
}

declare module '@/store/actions' {
  interface ActionPayloads {
    SETTINGS_PRIVACY_CHANGE: { args: Privacy };
  }
}

export const settingsPrivacyChange = (args: Privacy) => makeAction('SETTINGS_PRIVACY_CHANGE', { args });

const initialState: PrivacyState = { errorCode: null, isFetching: false, privacy: { awsAnalytics: true } };

/** Of this run of the app: another member, or another site, begins anew. */
export const { privacySettings } = reducersWithResetStateOnActionsProvided(
  'CHANGE_URL',
  'LOGOUT_SUCCESS',
)({
  privacySettings: (state: PrivacyState = initialState, action: AnyAction): PrivacyState =>
    isAction(action, 'SETTINGS_PRIVACY_CHANGE') ? { ...initialState, privacy: action.args } : state,
});
