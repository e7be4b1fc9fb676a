import { stripHTMLTags } from '@/common/text';

import type { SubmitRecord } from './types';

interface Extras {
  pollId: number | null;
  featuredImageId: number | null;
}

/** Whether there is anything to post. */
export const hasContent = (post: SubmitRecord, { pollId, featuredImageId }: Extras): boolean =>
  stripHTMLTags(post.text).trim() !== '' ||
  post.fxMedia.length + post.fxVideos.length + post.fxFiles.length > 0 ||
  Object.keys(post.previewParams).length > 0 ||
  Boolean(post.gifParam?.url || pollId || featuredImageId);

/** A post on somebody's profile begins with their name; a link at the end is closed by a plain space. */
export function contentOf(text: string, mentionName?: string): string {
  const whole = mentionName ? `@${mentionName}\n\n${text}` : text;
  const lastWord = whole.slice(whole.lastIndexOf(' ') + 1);
  return lastWord.includes('http') ? whole.replace(/&nbsp;$/, ' ') : whole;
}
