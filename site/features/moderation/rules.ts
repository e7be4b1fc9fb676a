/*
 * Works out from the stored reports whether an item is hidden and what a member may still do about
 * it. Both answers use `reportsOf`, which compares the kind too because numbers may repeat between
 * kinds.
 */
import type { ReportFlags } from '@/records/common';
import type { ReportItemType } from '@/records/moderation';

import type { Ask, Site } from '../../core/types';

const enoughReports = 3;

const reportsOf = (site: Site, kind: ReportItemType, item: number) =>
  site.db.reports.by('item', item).filter(report => report.kind === kind);

/** Three reporters hide an item from everybody. */
export const isHidden = (site: Site, kind: ReportItemType, item: number): boolean =>
  reportsOf(site, kind, item).length >= enoughReports;

export function reportFlags(
  { site, me }: Ask,
  kind: ReportItemType,
  item: number,
  author: number,
): ReportFlags {
  // With nobody signed in, `reported` and `can_report` are both false.
  const reported = me !== undefined && reportsOf(site, kind, item).some(({ by }) => by === me.id);
  return {
    can_report:
      me !== undefined && me.id !== author && !reported && site.db.members.get(author)?.role !== 'admin',
    reported,
    report_button_text: reported ? 'Reported' : 'Report',
    report_type: kind,
  };
}
