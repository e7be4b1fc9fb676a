/*
 * Maps the keys of audiences and of places to post in to their icons, through one lookup that
 * gives undefined for a missing or unknown key.
 */
import { glyph } from '@/ui/icons/glyph';
import type { GlyphRecord } from '@/ui/icons/Icon';

const ofPrivacy: Readonly<Record<string, GlyphRecord>> = {
  media: glyph('globe'),
  public: glyph('globe'),
  loggedin: glyph('users'),
  onlyme: glyph('lock-alt'),
  adminsonly: glyph('lock-alt'),
  friends: glyph('user-friends-alt'),
};
const ofTarget: Readonly<Record<string, GlyphRecord>> = {
  group: glyph('user-friends'),
  profile: glyph('user'),
};

/**
 * Keys can come from the site. Without the check for own properties, one like 'constructor' would
 * find what the table inherits from Object.
 */
const lookUp = (table: Readonly<Record<string, GlyphRecord>>) => (key: string | undefined) =>
  key !== undefined && Object.hasOwn(table, key) ? table[key] : undefined;

/** Who may see a post. */
export const getPrivacyIcon = lookUp(ofPrivacy);
/** Where a post goes. */
export const getPostInIcon = lookUp(ofTarget);
