import { links } from '@/platform/links';

/** In YouTube's own app, else on its page: YouTube has withdrawn the player that wanted a key. */
export const playYoutubeVideoFullScreen = ({ id }: { id: string }, _apiKey?: string): Promise<void> =>
  links.open(`https://www.youtube.com/watch?v=${encodeURIComponent(id)}`);
