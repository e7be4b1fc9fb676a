import { type ReactNode, useCallback } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { useActionBottomSheet } from '@/ui/actions/ActionBottomSheet';
import { ActionSheetHeader } from '@/ui/actions/ActionSheetHeader';
import { Icon } from '@/ui/icons/Icon';
import { SelectListItem } from '@/ui/inputs/SelectListItem';

const choices = [
  { name: 'CreateDocument', label: 'documents:uploadFiles', icon: 'file-upload' },
  { name: 'CreateFolder', label: 'documents:createFolder', icon: 'folder-alt' },
] as const;

/** Keeps the last choice clear of the system's bar. */
function Choices({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={{ paddingTop: 8, paddingBottom: 8 + correctBottomSafeArea(bottom) }}>{children}</View>;
}

/** Asks what is to be added to a folder, or to none. */
export function useCreateSheet(navigation: ScreenNavigation) {
  const { global, colors, baseFontStyle } = useTheme();
  const { setBottomProps, showBottomSheet, closeBottomSheet } = useActionBottomSheet();
  return useCallback(
    (folderId: Id = 0, groupId: Id = 0) => {
      const renderHeader = (close: () => void) => (
        <ActionSheetHeader
          title={t('documents:createTitle')}
          global={global}
          colors={colors}
          closeBottomSheet={close}
        />
      );
      const renderContent = () => (
        <Choices>
          {choices.map(({ name, label, icon }) => (
            <SelectListItem
              key={name}
              title={t(label)}
              titleStyle={baseFontStyle(16)}
              containerStyle={{ marginStart: 12, marginEnd: 18 }}
              leftIcon={<Icon fontIconName={icon} weight={400} size={22} tintColor={colors.textIconColor} />}
              onPress={() => {
                closeBottomSheet();
                navigation.dispatch(navigateAction({ name, params: { folderId, groupId } }));
              }}
            />
          ))}
        </Choices>
      );
      setBottomProps({ renderHeader, renderContent });
      requestAnimationFrame(showBottomSheet);
    },
    [navigation, global, colors, baseFontStyle, setBottomProps, showBottomSheet, closeBottomSheet],
  );
}
