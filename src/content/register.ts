import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { setOptionHtml } from '@/ui/inputs/optionHtml';

import { createOptionRenderers, OptionText } from './html/optionDrawing';

const screens = {
  PageScreen: lazyScreen(async () => ({ default: (await import('./pages/PageScreen')).PageScreen })),
};

export function register() {
  registerScreens(screens);
  // Titles of options are drawn by a floor below this one.
  setOptionHtml({ Component: OptionText, createRenderers: createOptionRenderers });
}
