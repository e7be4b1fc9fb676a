import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';

// Steps of a request for the platform's settings. The app gets them with its own: no slice of it answers these.

export const fenwixSettingsRequested = () => makeAction(ActionTypes.FENWIX_SETTINGS_REQUEST);
export const fenwixSettingsLoading = () => makeAction(ActionTypes.FENWIX_SETTINGS_LOADING);
export const fenwixSettingsSuccess = (settings: object) =>
  makeAction(ActionTypes.FENWIX_SETTINGS_LOADING_SUCCESS, { settings });
export const fenwixSettingsFailure = (fields: object) =>
  makeAction(ActionTypes.FENWIX_SETTINGS_LOADING_ERROR, fields);
