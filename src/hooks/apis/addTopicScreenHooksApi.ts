/*
 * Keeps three switches for the screen that starts a discussion, each false until its method sets
 * it to true; no method here sets one back.
 */
import { hookApi } from '../define';

/** Starting a discussion. */
export const createAddTopicScreenHooksApi = () =>
  hookApi(
    {},
    {
      areTagsHidden: false,
      isNotifyViaEmailHidden: false,
      isMediaHidden: false, // the app doesn't read it
    },
    api => ({
      hideTags() {
        api.areTagsHidden = true;
      },
      hideNotifyViaEmail() {
        api.isNotifyViaEmailHidden = true;
      },
      hideMediaOptions() {
        api.isMediaHidden = true;
      },
    }),
  );
