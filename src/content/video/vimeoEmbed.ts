import { http } from '@/platform/http';
import type { HttpError } from '@/platform/http/errors';

import { services } from '../services';

export interface VimeoEmbed {
  video_id?: number;
  width?: number;
  height?: number;
}

/** What Vimeo tells everybody about a video; null when it has nothing to say. Without a connection it throws. */
export async function getVimeoEmbedData(link: string): Promise<VimeoEmbed | null> {
  const url = `${services.vimeo}/api/oembed.json?url=${encodeURIComponent(link)}`;
  try {
    const { data } = await http.send({ method: 'get', url });
    return data && typeof data === 'object' ? data : null;
  } catch (error) {
    if ((error as HttpError).response) return null;
    throw error;
  }
}
