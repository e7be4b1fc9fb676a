import type { ToggleOptions } from '@/kits/composer/target/ActivityPrivacySelect';
import type { ActivityBody } from '@/records/activity';

import { hookApi, requestFilter, slot } from '../define';
import type { ComposerButtonProps } from '../shared/composerButtonProps';

/** Writing a post. */
export const createAddActivityScreenApi = () =>
  hookApi({
    createActivityParamsFilter: requestFilter<(post: Partial<ActivityBody>) => Partial<ActivityBody>>(),
    updateActivityParamsFilter: requestFilter<(post: Partial<ActivityBody>) => Partial<ActivityBody>>(),
    HeaderRightComponent: slot<
      | 'rightButtonType global colors online handleSubmit submitLoading postLabel headerRightOptions isDisabled'
      | 'navigation isFormValid isEditComment isUpdated'
    >(),
    PostInComponent: slot<
      'disableSelection globalStyles colors styles icon label',
      { togglePostInOptions: ToggleOptions }
    >(),
    ToolbarHeader: slot<'t renderToolBarHeader globalStyles colors navigation'>(),
    KeyboardOptionsButtons: slot<ComposerButtonProps>(),
    // In every composer with videos.
    RenderLocalVideoComponent:
      slot<'path index pr progress progressColor textStyle t handleVideoRemove styles videoProgressSize finishedPaths'>(),
    RenderUploadedVideoComponent: slot<'item index handleImageRemove styles'>(),
  });
