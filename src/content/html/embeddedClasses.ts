import { shadeColor } from '@/common/colors';
import { FontWeights } from '@/config/theme/fontWeights';

import type { HtmlStyle } from './htmlStyle';

/** The site's own classes in posts: of link previews, and those whose look a text depends on. */
export const embeddedClasses = (textColor: string): Readonly<Record<string, HtmlStyle>> => ({
  'activity-link-preview-container': {},
  'activity-link-preview-image': {},
  'activity-link-preview-image-cover': {},
  'activity-discussion-title-wrap': { marginHorizontal: 15, marginVertical: 10 },
  'fx-content-inr-wrap': { marginHorizontal: 15, marginBottom: 5 },
  'fx-link-preview-info': { marginHorizontal: 15, marginBottom: 15 },
  'activity-link-preview-info': { marginHorizontal: 15, marginBottom: 15 },
  'activity-link-preview-title': { marginBottom: -5 },
  'activity-link-preview-link-name': {
    fontWeight: 'bold',
    color: shadeColor(textColor, 0.7),
    fontSize: 15,
    marginBottom: -5,
  },
  'activity-link-preview-excerpt': {
    fontWeight: FontWeights.medium,
    color: shadeColor(textColor, 0.7),
    fontSize: 15,
  },
  'blocks-gallery-grid': { listStyleType: 'none' },
  'has-text-align-left': { textAlign: 'left' },
  'has-text-align-center': { textAlign: 'center' },
  'has-text-align-right': { textAlign: 'right' },
  'screen-reader-text': { display: 'none' },
});
