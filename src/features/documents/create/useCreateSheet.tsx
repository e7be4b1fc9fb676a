/*
 * Gives a screen a function that fills the bottom sheet with the two things to create and opens
 * it. Pressing one navigates to the screen of that name with the folder and group ids.
 */
import { useCallback } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { useActionBottomSheet } from '@/ui/actions/ActionBottomSheet';
import { SheetBody } from '@/ui/actions/ActionSheetButtonWrapper';
import { ActionSheetHeader } from '@/ui/actions/ActionSheetHeader';
import { glyph } from '@/ui/icons/glyph';

const choices = [
  { name: 'CreateDocument', label: 'documents:uploadFiles', icon: 'file-upload' },
  { name: 'CreateFolder', label: 'documents:createFolder', icon: 'folder-alt' },
] as const;

/** Asks what is to be added to a folder, or to none. */
export function useCreateSheet(navigation: ScreenNavigation) {
  const { global, colors } = useTheme();
  const { setBottomProps, showBottomSheet, closeBottomSheet } = useActionBottomSheet();
  return useCallback(
    (folderId: Id = 0, groupId: Id = 0) => {
      // Used twice below, by the sheet and by its body, so both draw the same header.
      const renderHeader = (close: () => void) => (
        <ActionSheetHeader
          title={t('documents:createTitle')}
          global={global}
          colors={colors}
          closeBottomSheet={close}
        />
      );
      const renderContent = () => (
        <SheetBody
          object={folderId}
          actionButtons={choices.map(({ name, label, icon }) => ({
            label,
            icon: glyph(icon),
            isNavigation: true,
            // Ids left out by the caller arrive as 0, which stands for no folder and is dropped
            // from queries later.
            onPress: () => navigation.dispatch(navigateAction({ name, params: { folderId, groupId } })),
          }))}
          renderSheetHeader={renderHeader}
          close={closeBottomSheet}
        />
      );
      // The content is set first and the sheet opens a frame later, which gives the new content
      // time to be rendered before it shows.
      setBottomProps({ renderHeader, renderContent });
      requestAnimationFrame(showBottomSheet);
    },
    [navigation, global, colors, setBottomProps, showBottomSheet, closeBottomSheet],
  );
}
