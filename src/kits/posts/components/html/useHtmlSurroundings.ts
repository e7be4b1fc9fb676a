import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

/** What a post's text, or a customer's own content below it, is drawn with. */
export function useHtmlSurroundings() {
  const { global, colors, tagsStyles, classesStyles, baseFontStyle } = useTheme();
  return { global, colors, tagsStyles, classesStyles, baseFontStyle, t, referer: getReferer() };
}
