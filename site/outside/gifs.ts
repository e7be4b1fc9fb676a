import type { GifListRecord } from '@/records/activity';

import type { Site } from '../core/types';

const names = [
  'waving',
  'dancing',
  'sleeping',
  'eating',
  'running',
  'laughing',
  'sailing',
  'singing',
  'falling',
];
const animals = ['gull', 'seal', 'crab', 'otter', 'duck'];
const all = animals.flatMap(animal => names.map(doing => `${doing} ${animal}`)); // 45

/** The GIF service, as far as the app asks it. */
export function gifs({ url }: Site, query: URLSearchParams): GifListRecord {
  const offset = Number(query.get('offset') ?? 0);
  const limit = Number(query.get('limit') ?? 25);
  const search = (query.get('q') ?? '').toLowerCase();
  const found = all.filter(title => title.includes(search));
  const data = found.slice(offset, offset + limit).map(title => {
    const address = `${url}/wp-content/uploads/gif/${title.replace(' ', '-')}`;
    const moving = { url: `${address}.gif`, mp4: `${address}.mp4` };
    const still = { url: `${address}-still.png` };
    return {
      id: title.replace(' ', '-'),
      title,
      images: {
        fixed_height: moving,
        fixed_height_small: moving,
        fixed_height_still: still,
        fixed_height_small_still: still,
      },
    };
  });
  return { data, pagination: { offset, count: data.length, total_count: found.length } };
}
