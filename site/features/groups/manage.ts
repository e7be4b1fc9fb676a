/*
 * Creates, edits and removes groups, and stores their pictures. Apart from creating, a change
 * begins with a lookup that also demands admin rights, so handlers work with a row they may alter.
 * The settings form arrives as named fields, which a table turns into changes to the row; the
 * forum is handled apart because it links two rows.
 */
import type { FormAnswerRecord } from '@/records/common';
import type { GroupRecord } from '@/records/groups';

import { stamp } from '../../core/clock';
import { forbid, isTrue, number, reject, text } from '../../core/manners';
import type { Ask, Fields } from '../../core/types';
import { refuseSmallCover } from '../../core/uploads';
import { kept, keptWithTags } from '../../core/wording';
import { may } from '../members/rules';
import { coverOf, groupAvatar } from './present';
import { groupOf, type GroupRole, type GroupRow } from './rows';
import { mayInGroup } from './rules';
import { groupForm } from './screen';

/**
 * Ends the request for anyone without admin rights in the group, which is why callers make no
 * check of their own.
 */
function managed({ site, me, params }: Ask): GroupRow {
  const row = site.db.groups.must(params.id);
  return mayInGroup(row, me, 'admins') ? row : forbid();
}

export function create(ask: Ask): GroupRecord {
  const { site, me, body } = ask;
  if (!me || !may(me, 'createGroups')) return forbid();
  // Trimmed before the test below, so a name made of spaces is refused.
  const name = kept(text(body.name)).trim();
  if (!name) return reject({ name: 'Please give the group a name.' });
  // A run of other characters becomes one dash: "Fog & Sails" gives "fog-sails". If that is taken
  // and there are 12 groups, the new one gets "fog-sails-12".
  const slug = name.toLowerCase().replace(/[^a-z0-9]+/g, '-');
  const isTaken = site.db.groups.by('slug', slug).length > 0;
  const row = site.db.groups.add({
    slug: isTaken ? `${slug}-${site.db.groups.all().length}` : slug,
    name,
    description: keptWithTags(text(body.description)),
    ...groupOf(me.id),
    created: stamp(site.now()),
  });
  return site.show.group(row, ask);
}

export function remove(ask: Ask) {
  const row = managed(ask);
  // The record is made before the row goes, as the answer must still show it.
  const previous = ask.site.show.group(row, ask);
  ask.site.db.groups.remove(row.id);
  return { deleted: true, previous };
}

/** Ticking the box makes a forum, unless the group has one or gets one that exists. */
function saveForum({ site }: Ask, row: GroupRow, fields: Fields): void {
  // A forum picked in the form comes before the one the group has.
  const chosen = number(fields.bbp_group_forum_id) || row.forum;
  // Kept as a function so that a forum is added only when the box is ticked and there is none to
  // use.
  const make = () =>
    site.db.forums.add({
      title: row.name,
      text: `Discussions of ${row.name}.`,
      group: row.id,
      isClosed: false,
      date: stamp(site.now()),
    }).id;
  // Without the tick the result is 0, which takes the forum off the group but doesn't delete it.
  const forum = isTrue(fields['bbp-edit-group-forum']) ? chosen || make() : 0;
  // Forum and group point at each other, so both rows are written.
  if (forum) site.db.forums.change(forum, { group: row.id });
  site.db.groups.change(row.id, { forum });
}

/**
 * Keys are the field names of the form. A field without an entry is skipped on saving, so a new
 * setting needs a line here to have any effect.
 */
const changes: Record<string, (value: string) => Partial<GroupRow>> = {
  'group-name': name => ({ name: kept(name) }),
  'group-desc': description => ({ description: keptWithTags(description) }),
  'group-status': status => ({ status: status as GroupRow['status'] }),
  'group-activity-feed-status': posting => ({ posting: posting as GroupRole }),
  'group-album-status': albums => ({ albums: albums as GroupRole }),
};

export function saveForm(ask: Ask): FormAnswerRecord {
  const row = managed(ask);
  const { nav } = ask.body;
  const fields = (ask.body.fields ?? {}) as Fields;
  if (nav === 'forum') saveForum(ask, row, fields);
  for (const [name, value] of Object.entries(fields)) {
    const change = changes[name];
    if (change) ask.site.db.groups.change(row.id, change(text(value)));
  }
  const { site } = ask;
  // The row is read again after the changes, and nav is passed on as the query so that the answer
  // is built for the tab that was saved.
  return { data: groupForm({ ...ask, query: { nav } }, site.db.groups.must(row.id)) };
}

type Kind = 'picture' | 'cover';

export const sendPicture = (kind: Kind) => (ask: Ask) => {
  const { site, me, files } = ask;
  const row = managed(ask);
  const { file } = files;
  // Lets image/jpeg, image/jpg and image/png through; image/gif, for one, is refused before
  // anything is stored.
  if (!file || !/^image\/(jpe?g|png)$/.test(file.type)) return reject({ file: 'Please send a picture.' });
  const { path } = site.uploads.keep('picture', me?.id ?? 0, file);
  // The kind doubles as the name of the field, so it must match a field of the group row.
  const changed = site.db.groups.change(row.id, { [kind]: path });
  if (kind === 'picture') return groupAvatar(site, changed);
  refuseSmallCover(file);
  return { image: `${site.url}${path}` };
};

export const dropPicture = (kind: Kind) => (ask: Ask) => {
  // The rights are checked while the arguments are worked out, and so before the change.
  ask.site.db.groups.change(managed(ask).id, { [kind]: '' });
  return { deleted: true };
};

export const storedCover = ({ site, params }: Ask) => ({
  image: coverOf(site, site.db.groups.must(params.id)),
});

export const pictureOf = ({ site, params }: Ask) => groupAvatar(site, site.db.groups.must(params.id));
