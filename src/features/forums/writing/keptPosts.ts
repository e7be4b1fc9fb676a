import { createKeptText } from '@/kits/composer/editor/keptText';

/** Discussions and replies that were begun, by the place where they belong. */
export const keptPosts = createKeptText<{ title: string }>('forums');
