import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { getAvatar } from '@/common/links';
import { t } from '@/config/languages/i18n';
import { CustomHTML } from '@/content/html/CustomHTML';
import { dateRenderer } from '@/content/html/renderers/links';
import { spanRenderer } from '@/content/html/renderers/spacedTexts';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { stripActivityTags } from '@/ui/itemActions/stripActivityTags';

import { activityActionButtons } from '../../itemActions';
import type { ActivityViewModel } from '../../viewModel';
import type { ItemHandlers } from '../item/useItemHandlers';
import { layoutDirection } from '../layoutDirection';

interface Props {
  item: ActivityViewModel;
  handlers: ItemHandlers;
  errorMessage?: unknown;
  rightIconColor?: string;
  shouldOpen?: boolean;
  onOpened?(): void;
}

const renderers = { a: dateRenderer, span: spanRenderer };
const noAnswer = { a: { onPress: () => undefined } };

/** The "more" button of a post: what the member may do with it. */
export const ActivityOptions = memo(function ActivityOptions(props: Props) {
  const { item, handlers, errorMessage, rightIconColor } = props;
  const { global, colors, tagsStyles, baseFontStyle, calcFontSize } = useTheme();
  const settings = useAppSelector(getPlatformSettings);
  const actionButtons = activityActionButtons({ activity: item, settings, ...handlers });
  const title = item.isSchedulePost
    ? t('schedulePost:optionHeader', { name: item.name })
    : stripActivityTags(item.action);
  const line = { color: colors.descLightTextColor, lineHeight: calcFontSize(17), marginBottom: 0 };

  return (
    <AuthWrapper actionOnGuestLogin="hide">
      <ActionSheetButton
        actionButtons={actionButtons}
        shouldOpen={props.shouldOpen}
        onActionSheetShow={props.onOpened}
        object={item}
        errorMessage={errorMessage}
        color={rightIconColor ?? colors.textIconColor}
        global={global}
        colors={colors}
        t={t}
        touchableStyle={styles.button}
        headerProps={{
          avatarSource: { uri: getAvatar(item.avatarUrl, 96) },
          onClick: item.authorClick,
          renderHtml: () => (
            <CustomHTML
              source={{ html: title }}
              allowedAllTags
              containerStyle={styles.title}
              baseStyle={[baseFontStyle(15), layoutDirection()]}
              tagsStyles={{
                ...tagsStyles,
                rawtext: line,
                p: line,
                a: { color: colors.textColor, fontWeight: '500', textDecorationLine: 'none' },
              }}
              textProps={{ numberOfLines: 2 }}
              renderers={renderers}
              renderersProps={noAnswer}
            />
          ),
        }}
      />
    </AuthWrapper>
  );
});

const styles = StyleSheet.create({
  button: {
    marginStart: 'auto',
    minWidth: 44,
    minHeight: 44,
    marginVertical: -12,
    marginEnd: -10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { flex: 1 },
});
