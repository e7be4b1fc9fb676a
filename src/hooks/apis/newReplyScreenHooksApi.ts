import { hookApi, slot } from '../define';
import type { ComposerButtonProps } from '../shared/composerButtonProps';

/** Replying in a discussion. */
export const createNewReplyScreenHooksApi = () =>
  hookApi(
    { KeyboardOptionsButtons: slot<ComposerButtonProps>() },
    {
      areTagsHidden: false,
      isNotifyViaEmailHidden: false,
      isMediaHidden: false, // the app doesn't read it
    },
    api => ({
      hideTags: () => (api.areTagsHidden = true),
      hideNotifyViaEmail() {
        api.isNotifyViaEmailHidden = true;
      },
      hideMediaOptions() {
        api.isMediaHidden = true;
      },
    }),
  );
