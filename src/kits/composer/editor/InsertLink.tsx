import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Field } from '@/ui/inputs/Field';
import { AppModal } from '@/ui/modals/AppModal';

import type { TextRange } from './types';

export interface LinkDialog {
  setModalVisible(isVisible: boolean, title?: string, url?: string, range?: TextRange): void;
}

interface Props {
  ref?: Ref<LinkDialog>;
  onDone(link: { title: string; url: string; rangeText: TextRange }): void;
  onCancel(): void;
}

const nowhere: TextRange = { index: 0, length: 0 };

const complete = (url: string) => (url === '' || url.startsWith('http') ? url : `http://${url}`);

/** Asks for the title and the address of a link. */
export function InsertLink({ ref, onDone, onCancel }: Props) {
  const { global, colors } = useTheme();
  const [isVisible, setVisible] = useState(false);
  const [title, setTitle] = useState('');
  const [url, setUrl] = useState('');
  const [rangeText, setRange] = useState(nowhere);
  const address = useRef<TextInput>(null);
  useImperativeHandle(ref, () => ({
    setModalVisible(isWanted, nextTitle, nextUrl, range) {
      if (nextTitle) setTitle(nextTitle);
      if (nextUrl) setUrl(nextUrl);
      if (range) setRange(range);
      setVisible(isWanted);
    },
  }));
  const cancel = () => {
    setVisible(false);
    onCancel();
  };
  const done = () => {
    setVisible(false);
    onDone({ title, url: complete(url.trim()), rangeText });
  };
  const empty = () => {
    setTitle('');
    setUrl('');
  };
  const fields = { autoCapitalize: 'none', submitBehavior: 'submit' } as const;
  return (
    <AppModal
      visible={isVisible}
      disableSwipe
      onRequestClose={cancel}
      onClose={empty}
      modalProps={{ onBackdropPress: cancel }}
    >
      <View style={styles.middle}>
        <View style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
          <Text role="heading" style={[global.text, styles.title]}>
            {t('common:insertLink')}
          </Text>
          <Field
            {...fields}
            autoFocus
            value={title}
            placeholder={t('common:enterTitle')}
            onChangeText={setTitle}
            onSubmitEditing={() => address.current?.focus()}
          />
          <Field
            {...fields}
            ref={address}
            value={url}
            inputMode="url"
            placeholder={t('common:enterUrl')}
            onChangeText={setUrl}
            onSubmitEditing={done}
          />
          <View style={styles.buttons}>
            {[['common:cancel', cancel] as const, ['common:ok', done] as const].map(([label, press]) => (
              <AppTouchableOpacity key={label} onPress={press} style={styles.button}>
                <Text style={[global.text, { color: colors.linkColor }]}>{t(label)}</Text>
              </AppTouchableOpacity>
            ))}
          </View>
        </View>
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  card: { width: '86%', maxWidth: 400, borderRadius: 16, padding: 16, gap: 8 },
  title: { fontWeight: '600', textAlign: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
  button: { minWidth: 64, height: 44, alignItems: 'center', justifyContent: 'center' },
});
