import { useEffect, useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { holdsText, putTogether } from '@/kits/composer/editor/html';
import { useReadText, useSetText } from '@/kits/composer/editor/richText';
import { areSame, beginningOf } from '@/kits/composer/editor/sameText';
import { dialogs } from '@/platform/dialogs';
import type { DialogButton } from '@/platform/dialogs/types';

interface Step {
  theirs: string; // what the site has by now: HTML, or the address of a file
  isOpening?: boolean; // of the form; else the answer is about to go out
  go(): void;
}

/**
 * Members write one answer on two devices, and the site keeps what comes last. So each answer knows which one of the site
 * it was begun on, and where there is another by now, the member says what becomes of the two. `work`: a file or a link in
 * place of a text.
 */
export function useBegunOn(before = '', work?: string) {
  const { setText } = useSetText();
  const readText = useReadText();
  const [begunOn, setBegunOn] = useState(before);
  const [isLooking, setLooking] = useState(false);
  const [editorKey, setEditorKey] = useState(0);
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);

  function compare({ theirs, isOpening = false, go }: Step) {
    const mine = work ?? readText();
    const goOn = () => {
      setBegunOn(theirs);
      go();
    };
    const isOnlyOne = !holdsText(theirs) || !holdsText(mine) || areSame(theirs, mine);
    // The form of a file shows the earlier one by itself.
    if (isOnlyOne || areSame(theirs, begunOn) || (isOpening && work !== undefined)) {
      goOn();
      return;
    }
    if (!isHere.current) return; // what was written is kept, and the question comes when it is opened again
    const take = (text: string) => () => {
      setText(text);
      setBegunOn(theirs);
      setEditorKey(key => key + 1);
      if (isOpening) go();
    };
    if (isOpening && areSame(mine, begunOn)) {
      take(theirs)(); // nothing has been written here
      return;
    }
    const buttons: DialogButton[] = [{ text: t('common:cancel'), style: 'cancel' }];
    if (isOpening) buttons.push({ text: t('assignment:takeOther'), onPress: take(theirs) });
    else buttons.push({ text: t('assignment:replaceOther'), style: 'destructive', onPress: goOn });
    if (work === undefined)
      buttons.push({ text: t('assignment:keepBoth'), onPress: take(putTogether(theirs, mine)) });
    const answer = beginningOf(theirs);
    dialogs.alert(t('assignment:otherTitle'), t('assignment:otherMessage', { answer }), buttons);
  }

  /** Where the site can't be asked, handing in goes on, and tells why it fails. */
  async function handIn(asking: PromiseLike<string>, go: () => void) {
    setLooking(true);
    const theirs = await asking.then(undefined, () => begunOn);
    setLooking(false);
    compare({ theirs, go });
  }

  return { begunOn, setBegunOn, isLooking, editorKey, compare, handIn };
}
