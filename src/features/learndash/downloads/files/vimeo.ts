import { getApi } from '@/api/getApi';
import { getErrorCode, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { windowSize } from '@/config/theme/windowSize';
import { getVimeoEmbedData } from '@/content/video/vimeoEmbed';
import { globalStore } from '@/store/rebuild';

interface VimeoFiles {
  vimeoId: string;
  thumbnail: string;
  videoDownloadUrl: string;
}

/** The file behind a video's page, of the width nearest to the phone's, when the site has access to it. */
export async function getVimeoDownloadUrl(url: string): Promise<VimeoFiles | undefined> {
  const config = globalStore?.getState().config;
  if (!config?.vimeo?.auth_code) return undefined;
  try {
    const id = (await getVimeoEmbedData(url))?.video_id;
    if (!id) return undefined;
    const { download, pictures } = await getApi(config).getVimeoInfo(id).promise;
    const distance = ({ width = 0 }: { width?: number }) => Math.abs(width - windowSize().width);
    const file = Array.isArray(download)
      ? [...download].sort((one, other) => distance(one) - distance(other))[0]
      : download;
    if (!file?.link) return undefined;
    return { vimeoId: String(id), thumbnail: pictures?.base_link ?? '', videoDownloadUrl: file.link };
  } catch (error) {
    if (getErrorCode(error) === NO_INTERNET_ERROR_CODE) throw error; // it is asked for again
    return undefined; // the course goes on without this video
  }
}

/** Many posters are named without an ending. */
export const thumbnailName = ({ vimeoId, thumbnail }: VimeoFiles): string =>
  `${vimeoId}.${/\.([a-z\d]+)(?:[?#]|$)/i.exec(thumbnail.split('/').at(-1) ?? '')?.[1] ?? 'png'}`;
