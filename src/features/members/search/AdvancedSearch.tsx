/*
 * Draws a small round button that opens the member search form in a sheet, and keeps in its own
 * state only whether that sheet is mounted. A press mounts the sheet through a portal, and its ref
 * callback then opens it. Closing runs the other way: the handle is told to close, and the sheet
 * is unmounted only when onClosed reports back. The search values belong to the caller, so they
 * outlive the sheet.
 */
import { useCallback, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { Portal } from '@/ui/Portal';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { ScrollableModal } from '@/ui/sheets/ScrollableModal';

import { MembersSearchForm, type SearchFormProps } from './MembersSearchForm';
import { isSearch } from './searchParams';

type Props = Omit<SearchFormProps, 'hideModal'> & { lightStyle?: boolean }; // on a dark header

/**
 * Added on every side of the 20 by 20 button, this gives a touch area of 44 by 44.
 */
const touchMargin = 12;

/** The button in the search field, and the form that it opens above every screen. */
export function AdvancedSearch({ lightStyle, ...form }: Props) {
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const [isOpen, setOpen] = useState(false);
  const sheet = useRef<SheetHandle | null>(null);
  // The handle exists only once the modal has mounted, so the sheet is opened here and not in the
  // press handler. The empty dependency list keeps the function the same between renders: with a
  // new one each time, React would detach and attach the ref again, and open() would run on every
  // render.
  const attach = useCallback((handle: SheetHandle | null) => {
    sheet.current = handle;
    handle?.open();
  }, []);
  const close = () => sheet.current?.close();
  const isOn = isSearch(form.advancedSearchValues);
  const [tint, ground] = lightStyle ? ['black', colors.lightSearchColor] : ['white', colors.searchColor];
  return (
    <>
      <IconButton
        icon={isOn ? { fontIconName: 'check', weight: 400 } : { fontIconName: 'angle-down', weight: 300 }}
        size={16}
        accessibilityLabel={t('advancedSearch:title')}
        aria-pressed={isOn}
        tintColor={isOn ? colors.primaryButtonColor : tint}
        hitSlop={touchMargin}
        pressHandler={() => setOpen(true)}
        touchableStyle={[styles.button, { backgroundColor: isOn ? colors.primaryButtonBg : ground }]}
      />
      {isOpen ? (
        <Portal hostName="advanced-search">
          <ScrollableModal
            ref={attach}
            modalHeight={windowHeight * 0.8}
            adjustToContentHeight={false}
            modalStyle={{ backgroundColor: colors.bodyFrontBg }}
            HeaderComponent={
              <BottomSheetHeader title={t('advancedSearch:title')} global={global} onClose={close} />
            }
            onClosed={() => setOpen(false)}
          >
            <MembersSearchForm {...form} hideModal={close} />
          </ScrollableModal>
        </Portal>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 20,
    height: 20,
    padding: 0,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
