import type { FormAnswerRecord } from '@/api/records/common';
import type { GroupRecord } from '@/api/records/groups';

import { stamp } from '../../core/clock';
import { forbid, reject, text } from '../../core/manners';
import type { Ask, Fields } from '../../core/types';
import { may } from '../members/rules';
import { groupAvatar } from './present';
import { groupOf, type GroupRole, type GroupRow } from './rows';
import { mayInGroup } from './rules';
import { groupForm } from './screen';

function managed({ site, me, params }: Ask): GroupRow {
  const row = site.db.groups.must(params.id);
  return mayInGroup(row, me, 'admins') ? row : forbid();
}

export function create(ask: Ask): GroupRecord {
  const { site, me, body } = ask;
  if (!me || !may(me, 'createGroups')) return forbid();
  const name = text(body.name).trim();
  if (!name) return reject({ name: 'Please give the group a name.' });
  const slug = name.toLowerCase().replace(/[^a-z0-9]+/g, '-');
  const isTaken = site.db.groups.by('slug', slug).length > 0;
  const row = site.db.groups.add({
    slug: isTaken ? `${slug}-${site.db.groups.all().length}` : slug,
    name,
    description: text(body.description),
    ...groupOf(me.id),
    created: stamp(site.now()),
  });
  return site.show.group(row, ask);
}

export function remove(ask: Ask) {
  const row = managed(ask);
  const previous = ask.site.show.group(row, ask);
  ask.site.db.groups.remove(row.id);
  return { deleted: true, previous };
}

const changes: Record<string, (value: string) => Partial<GroupRow>> = {
  'group-name': name => ({ name }),
  'group-desc': description => ({ description }),
  'group-status': status => ({ status: status as GroupRow['status'] }),
  'group-activity-feed-status': posting => ({ posting: posting as GroupRole }),
  'group-album-status': albums => ({ albums: albums as GroupRole }),
};

export function saveForm(ask: Ask): FormAnswerRecord {
  const row = managed(ask);
  const { fields, nav } = ask.body;
  for (const [name, value] of Object.entries((fields ?? {}) as Fields)) {
    const change = changes[name];
    if (change) ask.site.db.groups.change(row.id, change(text(value)));
  }
  const { site } = ask;
  return { data: groupForm({ ...ask, query: { nav } }, site.db.groups.must(row.id)) };
}

type Kind = 'picture' | 'cover';

export const sendPicture = (kind: Kind) => (ask: Ask) => {
  const { site, me, files } = ask;
  const row = managed(ask);
  const { file } = files;
  if (!file || !/^image\/(jpe?g|png)$/.test(file.type)) return reject({ file: 'Please send a picture.' });
  const { path } = site.uploads.keep('picture', me?.id ?? 0, file);
  const changed = site.db.groups.change(row.id, { [kind]: path });
  return kind === 'picture' ? groupAvatar(site, changed) : { image: `${site.url}${path}` };
};

export const dropPicture = (kind: Kind) => (ask: Ask) => {
  ask.site.db.groups.change(managed(ask).id, { [kind]: '' });
  return { deleted: true };
};

export const pictureOf = ({ site, params }: Ask) => groupAvatar(site, site.db.groups.must(params.id));
