import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';

type ReportOpener = (kind: 'activity' | 'activity_comment') => (id: number, item: object) => void;

const notBuilt: ReportOpener = () => () =>
  dialogs.alert(t('common:notBuiltTitle'), t('common:notBuiltMessage'));

let useOpener = (): ReportOpener => notBuilt;

/** Moderation brings the sheet in which members report posts; before the first screen draws. */
export const registerReportOpener = (hook: () => ReportOpener) => {
  useOpener = hook;
};

export const useReportOpener = () => useOpener();
