import { useEffect, useState } from 'react';

import { closeSheet, type ModerationSheet, useOpenSheet } from '@/kits/people/openModeration';
import { lazyPart } from '@/navigation/lazyScreen';
import { WaitingBox } from '@/ui/loaders/WaitingBox';
import { useSessionEnd } from '@/ui/sharedHooks/useSessionEnd';
import { tell } from '@/ui/toasts/tell';

const ReportModal = lazyPart(async () => (await import('./report/ReportModal')).ReportModal);
const FullModal = lazyPart(async () => (await import('./FullModal')).FullModal);

const shortWait = 400; // ms that need no sign of waiting

function Notice({ notice }: { notice: { text: string } }) {
  useEffect(() => tell(notice.text), [notice]); // the same words count anew
  return null;
}

const keyOf = (sheet: ModerationSheet) =>
  sheet.kind === 'report' ? `${sheet.reportParams.itemType}-${sheet.reportParams.itemId}` : sheet.kind;

/** Stands once above all screens: the sheet in which a member is reported or blocked, or an item reported. */
export function ModerationSheets() {
  const open = useOpenSheet();
  const [drawn, setDrawn] = useState(open); // stays until it has slid away
  if (open && open !== drawn) setDrawn(open);
  useEffect(() => () => closeSheet(), []);
  useSessionEnd(() => closeSheet());
  if (!drawn) return null;
  if (drawn.kind === 'waiting') return open ? <WaitingBox delay={shortWait} /> : null;
  const sheet = { visible: open !== null, close: () => closeSheet(drawn), onHidden: () => setDrawn(null) };
  const key = keyOf(drawn);
  if (drawn.kind === 'notice') return <Notice notice={drawn} />;
  return drawn.kind === 'report' ? (
    <ReportModal key={key} {...sheet} reportParams={drawn.reportParams} />
  ) : (
    <FullModal key={key} {...sheet} userId={drawn.userId} name={drawn.name} />
  );
}
