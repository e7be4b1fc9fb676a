import { getPrivacyIcon as getPostPrivacyIcon } from '@/kits/posts/components/header/privacyIcons';
import type { GlyphRecord } from '@/ui/icons/Icon';

/** Documents may also be for their group alone. */
export const getPrivacyIcon = (privacy: string | undefined): GlyphRecord | undefined =>
  privacy === 'grouponly' ? { fontIconName: 'user-friends', weight: 400 } : getPostPrivacyIcon(privacy);
