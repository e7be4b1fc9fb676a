/*
 * Sets up groups for the site: the routes, the links that open a group in the app or as a page,
 * and the listing. Requests for one group first find the row by id or slug and then pass a sight
 * check, before any screen is built from it. Seeing a group and reading it are separate rights:
 * the first decides whether it is found at all, the second what its page shows. Invitations,
 * membership and management live in their own modules and are only wired to paths here.
 */
import type { DeepLinkRecord, DetailsRecord } from '@/records/common';

import { orError } from '../../core/links';
import { chosen, finds, html, number, page, refuse, sorted, text } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Feature } from '../../core/types';
import { invitations, invite, inviteSettings, saveInviteSettings, settleInvitation } from './invitations';
import { create, dropPicture, pictureOf, remove, saveForm, sendPicture, storedCover } from './manage';
import { askToJoin, join, leave, manage, members, requests, settleRequest } from './membership';
import { group, groupTypes } from './present';
import type { GroupRow } from './rows';
import { maySeeGroup, mayReadGroup, roleIn } from './rules';
import { groupForm, groupTabs, wholeGroup } from './screen';
import { seed } from './seed';

/**
 * Hands the row back so that it can wrap a lookup; without the right to see the group the request
 * ends with a 403.
 */
function seen(row: GroupRow, { me }: Ask): GroupRow {
  if (!maySeeGroup(row, me))
    refuse(403, 'bp_rest_authorization_required', 'Sorry, you are not allowed to see this group.');
  return row;
}
const asked = (ask: Ask) => seen(ask.site.db.groups.must(ask.params.id), ask);
/**
 * The slug lookup gives a list, of which the first row counts. No match ends in a 404 before the
 * sight check runs.
 */
const bySlug = (ask: Ask) => {
  const row = ask.site.db.groups.by('slug', ask.params.slug ?? '')[0];
  return seen(row ?? refuse(404, 'bp_rest_group_invalid_id', 'Invalid group ID.'), ask);
};
const visible = ({ site, me }: Ask) => site.db.groups.all().filter(row => maySeeGroup(row, me));

/**
 * Keys are values of the "type" query. The "active" order offered in the details has no entry
 * here, so it leaves the rows in the order they come in.
 */
const orders: Record<string, (row: GroupRow) => string | number> = {
  alphabetical: ({ name }) => name.toLowerCase(),
  popular: ({ members }) => members.length,
  newest: ({ created }) => created,
};

function list(ask: Ask) {
  const { site, me, query } = ask;
  // A visitor who asks for personal groups gets -1, because 0 would switch the member filter off
  // and list everything.
  const member = number(query.user_id) || (query.scope === 'personal' ? (me?.id ?? -1) : 0);
  const parent = number(query.parent_id);
  const type = text(query.group_type);
  // An unknown course, or none, leaves the rows unfiltered by course.
  const course = site.db.mpCourses.get(query.course_id);
  // A row must pass all the conditions, and 0 or an empty text turns its condition off. Since it
  // starts from the visible groups, no filter can bring up a hidden one.
  const rows = chosen(ask, visible(ask)).filter(
    row =>
      finds(query.search, row.name, row.description) &&
      (member === 0 || row.members.includes(member)) &&
      (parent === 0 || row.parent === parent) &&
      (type === '' || row.types.includes(type)) &&
      (!course || course.groups.includes(row.id)),
  );
  const value = orders[text(query.type)];
  // Names run from A to Z; member counts and creation dates start with the highest.
  const ordered = value ? sorted(rows, value, query.type === 'alphabetical' ? 'asc' : 'desc') : rows;
  return page(ask, ordered, row => site.show.group(row, ask));
}

function details(ask: Ask): DetailsRecord {
  const rows = visible(ask);
  // Counted among the visible groups, so this number can't exceed the one for all groups.
  const own = rows.filter(row => roleIn(row, ask.me)).length;
  return {
    tabs: {
      all: { title: 'All Groups', count: rows.length },
      ...(ask.me && { personal: { title: 'My Groups', count: own } }),
    },
    order_options: {
      active: 'Recently Active',
      popular: 'Most Members',
      newest: 'Newly Created',
      alphabetical: 'Alphabetical',
    },
  };
}

function resolve(ask: Ask): DeepLinkRecord {
  // The lookup happens inside the callback so that a refusal for a missing or hidden group also
  // reaches orError. If what comes back has no id, item_id becomes 0.
  const embedded = orError(() => ask.site.show.group(bySlug(ask), ask));
  return {
    url: '',
    action: 'open_groups',
    namespace: '',
    item_id: embedded.id ?? 0,
    tab: ask.params.tab ?? '',
    _embedded: { group: [embedded] },
  };
}

export const feature: Feature = {
  name: 'groups',
  firstIds: { groups: 100_001 },
  gone: { groups: 'bp_rest_group_invalid_id' },
  show: { group },
  after: ['members'],
  seed,
  // Handlers with true or false in brackets are one function for two answers: PUT accepts and
  // DELETE turns down, for invitations and for membership requests alike.
  routes(on) {
    const path = 'fenwix/v1/groups';
    on.get(path, 'anyone', list);
    on.get(`${path}/details`, 'anyone', details);
    on.get(`${path}/types`, 'anyone', () =>
      Object.entries(groupTypes).map(([name, label]) => ({
        name,
        labels: { name: label },
        enable_filter: '1',
      })),
    );
    on.get('fenwix-app/v1/account-settings/invites', 'member', inviteSettings);
    on.post('fenwix-app/v1/account-settings/invites', 'member', saveInviteSettings);
    on.get(`${path}/invites`, 'member', invitations);
    on.post(`${path}/invites/multiple`, 'member', invite);
    on.put(`${path}/invites/:id`, 'member', settleInvitation(true));
    on.delete(`${path}/invites/:id`, 'member', settleInvitation(false));
    on.get(`${path}/membership-requests`, 'member', requests);
    on.post(`${path}/membership-requests`, 'member', askToJoin);
    on.put(`${path}/membership-requests/:id`, 'member', settleRequest(true));
    on.delete(`${path}/membership-requests/:id`, 'member', settleRequest(false));
    on.get(`${path}/:id/members`, 'anyone', members);
    on.post(`${path}/:id/members`, 'member', join);
    on.post(`${path}/:id/members/:member`, 'member', manage);
    on.delete(`${path}/:id/members/:member`, 'member', leave);
    on.post(path, 'member', create);
    on.delete(`${path}/:id`, 'member', remove);
    on.post(`${path}/:id/settings`, 'member', saveForm);
    on.get(`${path}/:id/avatar`, 'member', pictureOf);
    // The argument is also the name of the field in the group row that gets the path.
    on.post(`${path}/:id/avatar`, 'member', sendPicture('picture'));
    on.delete(`${path}/:id/avatar`, 'member', dropPicture('picture'));
    on.get(`${path}/:id/cover`, 'member', storedCover);
    on.post(`${path}/:id/cover`, 'member', sendPicture('cover'));
    on.delete(`${path}/:id/cover`, 'member', dropPicture('cover'));
    // This route and the two below run the sight check through asked before the screen is put
    // together.
    on.get(`${path}/:id`, 'anyone', ask => wholeGroup(ask, asked(ask)));
    on.get(`${path}/:id/detail`, 'anyone', ask => groupTabs(ask, asked(ask)));
    on.get(`${path}/:id/settings`, 'anyone', ask => groupForm(ask, asked(ask)));
  },
  links(on) {
    // The plain list needs no lookup, so its answer is fixed.
    on('/groups', {
      resolve: () => ({ url: '', action: 'open_groups', namespace: 'core', fx_access: { can_access: true } }),
      page: ask => sitePage(ask, 'Groups', '<p>Crews, clubs and classes.</p>'),
    });
    on('/groups/:slug/:tab?', {
      resolve,
      // A group that may not be seen is refused by bySlug. One that may be seen but not read still
      // shows its name, with a 403 and a note in place of the description.
      page: ask => {
        const row = bySlug(ask);
        return mayReadGroup(row, ask.me)
          ? sitePage(ask, row.name, `<p>${row.description}</p>`)
          : html(sitePage(ask, row.name, '<p>This group is private.</p>', { isForMembers: true }), 403);
      },
    });
  },
};
