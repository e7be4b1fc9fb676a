import { memo, useEffect } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { documentFilename } from '@/common/files';
import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

import type { AnswerInputProps } from '../types';
import { untouched } from './answerStates';
import { pickEssay } from './pickEssay';

interface ButtonProps {
  title: string;
  onPress(): void;
  showIcon?: boolean;
  showLoading: boolean;
  icon?: IconRecord;
  tintColor: string;
  global: GlobalStyles;
  textStyle?: StyleProp<TextStyle>;
}

const UploadButton = memo(function UploadButton(props: ButtonProps) {
  const { title, onPress, showIcon, showLoading, icon, tintColor, global, textStyle } = props;
  const { colors } = useTheme();
  return (
    <AppTouchableOpacity
      onPress={onPress}
      aria-busy={showLoading}
      style={[styles.button, { backgroundColor: colors.secondaryButtonBg }]}
    >
      {showLoading ? <ActivityIndicator size="small" color={tintColor} /> : null}
      {!showLoading && showIcon && icon ? <Icon icon={icon} size={20} tintColor={tintColor} /> : null}
      {title ? (
        <Text numberOfLines={1} style={[global.buttonSecondaryLabel, styles.label, textStyle, styles.bold]}>
          {title}
        </Text>
      ) : null}
    </AppTouchableOpacity>
  );
});

interface EssayProps {
  styles: {
    container: StyleProp<ViewStyle>;
    innerContainer: StyleProp<ViewStyle>;
    errorText: StyleProp<TextStyle>;
    title: StyleProp<TextStyle>;
    buttonContainer: StyleProp<ViewStyle>;
  };
  error: string | null;
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
  onPress(): void;
  showIcon: boolean; // the icon beside the button
  showLoading: boolean;
  icon: IconRecord;
  iconColor: string;
  iconSize: number;
  title: string;
}

const QuestionEssayComponent = (props: EssayProps) => {
  const { styles: look, error, global, colors, showIcon, icon, iconColor, iconSize } = props;
  return (
    <View style={look.container}>
      {error ? (
        <Text role="alert" style={look.errorText}>
          {error}
        </Text>
      ) : null}
      <View style={look.innerContainer}>
        <View style={look.buttonContainer}>
          <UploadButton
            title={props.title}
            onPress={props.onPress}
            showLoading={props.showLoading}
            tintColor={colors.secondaryButtonColor}
            global={global}
            textStyle={look.title}
          />
        </View>
        {showIcon ? <Icon icon={icon} size={iconSize} tintColor={iconColor} /> : null}
      </View>
    </View>
  );
};

const doneIcon = { fontIconName: 'check', weight: 100 };
const uploadIcon = { fontIconName: 'upload', weight: 100 };

/** An essay that is handed in as a file. */
export function QuestionEssay(props: AnswerInputProps) {
  const { object, questionState, updateQuestionState, sendFile } = props;
  const { global, colors } = useTheme();
  const {
    selectedDocument: file,
    input: link, // of a file from an earlier visit
    isUploading = false,
    uploadError = null,
  } = questionState?.questionInternalState ?? {};
  const isDone = questionState?.questionCompleted ?? false;
  const begin = useEffectEvent(() => {
    if (!questionState) updateQuestionState(untouched({ uploadResult: null, selectedDocument: null }));
    else if (file && !isDone && !isUploading) sendFile(object, file); // it failed before
  });
  useEffect(() => begin(), []);
  const name = file ? (file.name ?? '') : link && documentFilename(link);
  const press = async () => {
    const picked = await pickEssay();
    if (picked) sendFile(object, picked);
  };
  return (
    <HookComponent
      Custom={getHookApiByName('quizAnswersApi')?.QuestionEssayComponent}
      Default={QuestionEssayComponent}
      styles={{
        container: [global.courseRoundBox, styles.container, props.style],
        innerContainer: styles.row,
        errorText: [global.textAlt, styles.error, { color: colors.errorTextColor }],
        title: undefined,
        buttonContainer: styles.buttonBox,
      }}
      error={uploadError}
      global={global}
      colors={colors}
      t={translate}
      onPress={() => void press()}
      showIcon
      showLoading={isUploading}
      icon={isDone ? doneIcon : uploadIcon}
      iconColor={isDone ? colors.successColor : colors.secondaryButtonColor}
      iconSize={24}
      title={name ?? translate('quiz:uploadFile')}
    />
  );
}

const styles = StyleSheet.create({
  container: { minHeight: 162, justifyContent: 'center', paddingVertical: 16 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  error: { textAlign: 'center', marginBottom: 12 },
  buttonBox: { flexShrink: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minWidth: 182,
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 10,
  },
  label: { flexShrink: 1 },
  bold: { fontWeight: 'bold' },
});
