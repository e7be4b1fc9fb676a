/*
 * Fetches, previews, saves and shares the files that a page shows or links to, and keeps one busy
 * flag for its header. On Android a fetched file goes through offer, which asks before save keeps
 * it; elsewhere it is previewed or shared at once. A page with a content height of 0 was opened
 * for the file alone, so leave is called when the file is settled.
 */
import { useEffect, useRef, useState } from 'react';

import { documentFilename, isInExtensionList } from '@/common/files';
import { runOrDefault } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { previewDocument } from '@/content/files/previewDocument';
import { keepFile, shareToFiles } from '@/content/files/shareToFiles';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { isPhoneFull } from '@/platform/errors';
import { sharing } from '@/platform/sharing';
import type { WebFile } from '@/platform/webView/types';
import { useAppSelector } from '@/store/hooks';

const offerPause = 2000; // ms; a page can tell of the same file more than once
/**
 * Lives outside the hook and is shared by all page views, so a second view that tells of the same
 * file is held back too.
 */
let lastOffer = { url: '', at: 0 };

/** The document that an address shows, in the viewer or by itself. */
export function documentAt(address: string): string | undefined {
  if (/\.pdf$/i.test(address)) return address;
  if (!address.includes('.pdf&embedded=true')) return undefined;
  // Members write links that only look like one.
  return runOrDefault(() => new URL(address).searchParams.get('url') ?? undefined, undefined);
}

interface Wanted {
  url: string;
  name: string;
}

type PageFile = Pick<WebFile, 'downloadUrl' | 'filename' | 'contentHeight'>;

const tellFailure = (error: unknown) =>
  dialogs.alert(t('common:download'), t(isPhoneFull(error) ? 'common:disk_full' : 'common:somethingWrong'));

/** Files that a page shows or leads to. A page that was opened for a file alone leaves once that is settled. */
export function usePageFiles(leavePage: () => void, step: number) {
  const token = useAppSelector(state => state.auth.token);
  const [isBusy, setBusy] = useState(false);
  // leave compares the step of the render in which a file was asked for with the latest one. Asked
  // at step 0 and ended at step 1, a download no longer closes the view.
  const latest = useRef({ leavePage, step });
  useEffect(() => {
    latest.current = { leavePage, step };
  });
  /** Not once the view shows another page. */
  const leave = () => latest.current.step === step && latest.current.leavePage();

  const save = async ({ url, name }: Wanted) => {
    setBusy(true);
    try {
      const path = await keepFile(url, token, name, { isNamedBySite: true });
      if (path) await sharing.open(path).catch(() => undefined); // no app for it: the member has the file
    } catch (error) {
      tellFailure(error);
    }
    // Reached after a failure too, as the catch above only tells of it; otherwise the spinner
    // would turn on forever.
    setBusy(false);
  };
  const share = async ({ url, name }: Wanted) => {
    setBusy(true);
    await shareToFiles(url, token, name, false, {
      isNamedBySite: true,
      failCallback: tellFailure,
    });
    setBusy(false);
  };

  const offer = (file: Wanted, settled?: () => void) => {
    // A repeat isn't asked again, but settled still runs, so a page that only brought the file
    // doesn't stay behind empty.
    if (file.url === lastOffer.url && Date.now() - lastOffer.at < offerPause) return settled?.();
    lastOffer = { url: file.url, at: Date.now() };
    dialogs.alert(t('common:download'), t('common:downloadFileQuestion', { fileName: file.name }), [
      { text: t('common:cancel'), style: 'cancel', onPress: settled },
      { text: t('common:download'), onPress: () => void save(file).then(settled) },
    ]);
  };
  const fetchFile = async ({ downloadUrl: url, filename, contentHeight }: PageFile) => {
    // Takes out the first .bin, so report.pdf.bin counts as report.pdf and its real extension
    // decides below.
    const file = { url, name: documentFilename(filename.replace('.bin', '')) };
    const settled = contentHeight === 0 ? leave : undefined;
    if (device.os === 'android') return offer(file, settled);
    if (isInExtensionList(file.name)) {
      setBusy(true);
      await previewDocument({ url, localName: file.name, token, t });
      setBusy(false);
    } else await share(file);
    return settled?.();
  };

  // Allows one picture question at a time. Each way out of the dialog must call end, or no later
  // picture would be offered.
  const isAsking = useRef(false);
  const offerPicture = (url: string) => {
    if (isAsking.current) return;
    isAsking.current = true;
    const end = () => {
      isAsking.current = false;
    };
    const keep = () => {
      end();
      void share({ url, name: documentFilename(url) });
    };
    const buttons = [
      { text: t('common:cancel'), style: 'cancel', onPress: end },
      { text: t('common:download'), onPress: keep },
    ] as const;
    const question = t('common:downloadImageQuestion');
    dialogs.alert(t('common:downloadImage'), question, buttons, { cancelable: true, onDismiss: end });
  };
  return { isBusy, offer, share, fetchFile, offerPicture };
}
