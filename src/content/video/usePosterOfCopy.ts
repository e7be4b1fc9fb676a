import { useEffect, useState } from 'react';

import { getVideoInfo } from '@/common/videos';
import { files } from '@/platform/files';

/** The picture that came with a downloaded video; it has the name that the video's service knows it by. */
export function usePosterOfCopy(url: string): string | undefined {
  const { id } = getVideoInfo(url);
  const [poster, setPoster] = useState<string>();
  useEffect(() => {
    const folder = `${files.documents}/thumbnails`;
    files.list(folder).then(
      names => {
        const name = names.find(each => each.replace(/\.\w+$/, '') === id);
        setPoster(name && files.toUri(`${folder}/${name}`));
      },
      () => undefined, // nothing was downloaded with a picture
    );
  }, [id]);
  return poster;
}
