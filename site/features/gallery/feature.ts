/*
 * Plugs the gallery into the site: its seed data, the first album id and the routes. Photos and
 * videos share one set of handlers, some of them made per kind, while posters exist for videos
 * alone. Each route names who may call it, and the handlers for changes check ownership or rights
 * themselves.
 */
import type { Feature } from '../../core/types';
import { orSentMedia } from '../messages/sent';
import { addAlbum, album, albums, changeAlbum, removeAlbum } from './albums';
import { addMedia, changeMedia, details, mediaList, moveMedia, removeMedia } from './media';
import { changePoster, posters, removePoster } from './posters';
import { seed } from './seed';
import { maySeeMedia } from './sight';

/** Photos, videos and albums of members and groups, beside the posts that show them. */
export const feature: Feature = {
  name: 'gallery',
  firstIds: { albums: 500_001 },
  after: ['members', 'groups', 'media', 'activity'],
  seed,
  routes(on) {
    const path = 'fenwix/v1';
    // The first word is the part of the path and the second the kind stored in rows, so "media" in
    // a path means photos.
    for (const [name, kind] of [
      ['media', 'photo'],
      ['video', 'video'],
    ] as const) {
      on.get(`${path}/${name}`, 'anyone', orSentMedia(mediaList(kind), maySeeMedia));
      on.get(`${path}/${name}/details`, 'anyone', details(kind));
      on.post(`${path}/${name}`, 'member', addMedia(kind));
      // Changing and removing find rows by id and don't look at the kind, which is why they need
      // no kind here.
      on.patch(`${path}/${name}/:id`, 'member', changeMedia);
      on.delete(`${path}/${name}`, 'member', removeMedia);
    }
    on.get(`${path}/video/:id`, 'anyone', ask =>
      ask.site.show.media(ask.site.db.media.must(ask.params.id), ask),
    );
    on.get(`${path}/video/:id/poster`, 'anyone', posters);
    on.post(`${path}/video/:id/poster`, 'member', changePoster);
    on.delete(`${path}/video/:id/poster`, 'member', removePoster);
    on.post(`${path}/media/move`, 'member', moveMedia);
    on.get(`${path}/media/albums`, 'anyone', albums);
    on.post(`${path}/media/albums`, 'member', addAlbum);
    on.get(`${path}/media/albums/:id`, 'anyone', album);
    on.patch(`${path}/media/albums/:id`, 'member', changeAlbum);
    on.delete(`${path}/media/albums/:id`, 'member', removeAlbum);
  },
};
