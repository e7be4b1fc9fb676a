/*
 * Offers a button for each sheet variant and opens the matching modal through a ref. The button
 * and the modal are siblings, and the sheet's visibility is driven by calls on its handle rather
 * than by React state. The variants differ in the amount of content, in how the height is chosen,
 * and in whether a virtualised list is supplied.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppInput } from '@/ui/inputs/AppInput';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';
import type { ScrollableModalProps } from '@/ui/sheets/ScrollableModal';

import { Section } from './Section';

const paragraph =
  'A sheet takes the height of what it holds. Swipe it down, tap beside it, or press the back key to close it.';

/**
 * `label` names both the button and the sheet's header, and `count` sets how many paragraphs fill
 * the body. The remaining props are spread after `ref` and `HeaderComponent`, so a variant may
 * replace the header; the body written between the tags still wins over a `children` prop.
 */
function Example({
  label,
  count = 1,
  ...sheet
}: { label: string; count?: number } & ScrollableModalProps<number>) {
  const { global, colors } = useTheme();
  // Null until the modal has attached its handle, which is why `open` and `close` are called with
  // `?.`: an early press does nothing instead of throwing.
  const handle = useRef<SheetHandle>(null);
  return (
    <>
      <AppButton global={global} label={label} isSecondary onPress={() => handle.current?.open()} />
      <PortalScrollableModal
        ref={handle}
        HeaderComponent={
          <BottomSheetHeader
            global={global}
            colors={colors}
            title={label}
            onClose={() => handle.current?.close()}
            containerStyle={styles.header}
          />
        }
        {...sheet}
      >
        <View style={styles.body}>
          {Array.from({ length: count }, (_, at) => (
            <Text key={at} style={global.text}>
              {paragraph}
            </Text>
          ))}
          <AppInput placeholder="A field" bodyColor={colors.bodyFrontBg} style={global.text} />
        </View>
      </PortalScrollableModal>
    </>
  );
}

/**
 * Numbers 1 to 200, without duplicates. That lets plain `String` act as the key extractor: row 7
 * gets the key "7", and the index passed as second argument is ignored.
 */
const rows = Array.from({ length: 200 }, (_, at) => at + 1);

/**
 * The 400-high variant also turns off `adjustToContentHeight`, while the first two leave the
 * height to the sheet and vary just the paragraph count, 1 against 20.
 */
export function SheetsSection() {
  const { global } = useTheme();
  return (
    <Section title="Sheets">
      <Example label="As tall as its content" />
      <Example label="Longer than the screen" count={20} />
      <Example label="Half the screen" count={12} adjustToContentHeight={false} modalHeight={400} />
      <Example
        label="A list"
        flatListProps={{
          data: rows,
          keyExtractor: String,
          // `item` is a number here because Example fixes the modal's type parameter to `number`.
          renderItem: ({ item }) => <Text style={[global.text, styles.row]}>Row {item}</Text>,
        }}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  header: { justifyContent: 'space-between' },
  body: { gap: 16, padding: 16 },
  row: { padding: 16 },
});
