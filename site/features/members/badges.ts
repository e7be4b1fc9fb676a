/*
 * Answers the requests for a member's badges, points and ranks, and works all of them out from two
 * numbers on the member row, badges and points. Each handler first settles whose row is meant
 * through owner, then builds its records from that row without storing anything. The rank
 * thresholds and the image address are exported as well, so other code can show the same ranks and
 * pictures.
 */
import type { AchievementRecord, PointsRecord, RankRecord } from '@/records/members';

import { page, refuse } from '../../core/manners';
import type { Ask, Routes, Site } from '../../core/types';
import type { MemberRow } from './rows';

export const badgeImage = (site: Site, name: string) =>
  `${site.url}/wp-content/uploads/badge/${name}-96x96.jpg`;

export const ranks = ['Deckhand', 'Helmsman', 'Skipper'];
const pointsPerRank = 500;
/**
 * Ranks come lowest first, one per full 500 points: 499 points give none, 1200 give floor(2.4) =
 * 2, so Deckhand and Helmsman. From 1500 on the slice simply ends with the list.
 */
export const reachedRanks = ({ points }: Pick<MemberRow, 'points'>) =>
  ranks.slice(0, Math.floor(points / pointsPerRank));

const deeds = [
  'For an afternoon with the <strong>rakes</strong> on the north beach.',
  'For a cake at the <a href="/groups/community-garden/">garden table</a>. It was gone in minutes.',
  'For three evenings of choir, rain or not.',
];

/**
 * A user_id that finds nobody falls back to the asking member; the 404 is left for those who are
 * signed out.
 */
const owner = ({ site, me, query }: Ask): MemberRow =>
  site.db.members.get(query.user_id) ?? me ?? refuse(404, 'bp_rest_invalid_id', 'Invalid member ID.');

const text = (rendered: string) => ({ rendered });

function achievements(ask: Ask) {
  const { id, badges } = owner(ask);
  const rows = Array.from({ length: badges }, (_, at) => at);
  // Ids are made from the member's id, so the third badge of member 3 is 302. They stay distinct
  // between members only up to 100 badges each.
  return page(ask, rows, (at): AchievementRecord => ({
    id: id * 100 + at,
    title: text(`Harbour badge ${at + 1}`),
    content: text(`<p>${deeds[at % deeds.length]}</p>`),
    image: badgeImage(ask.site, `badge-${id}-${at}`),
    points: (at + 1) * 50,
    points_type: at % 2 ? '' : 'shells',
  }));
}

function points(ask: Ask): PointsRecord[] {
  const { points: count } = owner(ask);
  return [
    {
      id: 1,
      title: text('Shells'),
      content: text(''),
      points: count,
      singular_name: 'shell',
      plural_name: 'shells',
      label_position: 'after',
      image: badgeImage(ask.site, 'shell'),
    },
  ];
}

const rankList = (ask: Ask) =>
  page(ask, reachedRanks(owner(ask)), (name): RankRecord => ({
    id: ranks.indexOf(name) + 1,
    title: text(name),
    content: text(''),
    image: badgeImage(ask.site, name),
    points: (ranks.indexOf(name) + 1) * pointsPerRank,
    settings: { allow_with_points: 1 },
  }));

export function badgeRoutes(on: Routes): void {
  for (const plugin of ['gamipress', 'badgeos']) {
    on.get(`fenwix-app/${plugin}/v1/achievements`, 'anyone', achievements);
    on.get(`fenwix-app/${plugin}/v1/points`, 'anyone', points);
    on.get(`fenwix-app/${plugin}/v1/ranks`, 'anyone', rankList);
  }
}
