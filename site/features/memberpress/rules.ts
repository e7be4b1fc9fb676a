/*
 * Lists the ids of the courses that a member has started or a group is connected to, and none
 * under another preset.
 */
import type { Site } from '../../core/types';

const isUsed = ({ preset }: Site) => preset === 'memberpress';

export const coursesOfMember = (site: Site, member: number): number[] =>
  isUsed(site) ? site.db.mpStarts.by('member', member).map(({ course }) => course) : [];

export const coursesOfGroup = (site: Site, group: number): number[] =>
  isUsed(site)
    ? site.db.mpCourses.all().flatMap(({ id, groups }) => (groups.includes(group) ? [id] : []))
    : [];
