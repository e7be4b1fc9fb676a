/*
 * Fixes the ids of the six reactions and describes how each is drawn. Rows store only the id, so
 * changing a number here cuts the tie to reactions already given with it.
 */
import type { ReactionEmotionRecord } from '@/records/settings';

import type { Site } from '../../core/types';

export const reactions = {
  like: 3_900_001,
  love: 3_900_002,
  bravo: 3_900_003,
  wow: 3_900_004,
  ahoy: 3_900_005,
  sorry: 3_900_006,
} as const;

/**
 * Uses one colour for both icon and label. The reaction with a picture is written out in full
 * because it has a path in place of icon and icon_color.
 */
const glyph = (id: number, icon: string, icon_text: string, color: string): ReactionEmotionRecord => ({
  id,
  type: 'fx-icons',
  icon,
  icon_color: color,
  icon_text,
  text_color: color,
});

/** Six to choose from; one has an uploaded picture instead of a glyph. */
export const emotions = ({ url }: Site): ReactionEmotionRecord[] => [
  glyph(reactions.like, 'thumbs-up', 'Like', '#1f7ad1'),
  glyph(reactions.love, 'heart', 'Love', '#e0435a'),
  glyph(reactions.bravo, 'award', 'Bravo', '#c9861a'),
  glyph(reactions.wow, 'star', 'Wow', '#8a5bd0'),
  {
    id: reactions.ahoy,
    type: 'custom',
    icon_path: `${url}/wp-content/uploads/photo/ahoy-96x96.jpg`,
    icon_text: 'Ahoy',
    text_color: '#14678c',
  },
  glyph(reactions.sorry, 'thumbs-down', 'Oh no', '#5d6775'),
];
