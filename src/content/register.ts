import { setOptionHtml } from '@/ui/inputs/optionHtml';

import { createOptionRenderers, OptionText } from './html/optionDrawing';

/** Titles of options are drawn by a floor below this one. */
export const register = () =>
  setOptionHtml({ Component: OptionText, createRenderers: createOptionRenderers });
