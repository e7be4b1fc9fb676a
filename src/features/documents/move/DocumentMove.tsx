import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { DocumentRecord } from '@/api/records/media';
import { TOP_SAFE_AREA } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { documentToViewModel } from '@/store/viewModels/media';
import { AppModal } from '@/ui/modals/AppModal';

import { getDocumentById } from '../data/documentsCache';
import { MoveDocumentScreen } from './MoveDocumentScreen';

interface Props {
  cacheId: string;
  record?: DocumentRecord; // of an item that no list has brought
  visible: boolean;
  closeMoveModal(): void;
}

/** Where a document or folder goes, in a window of its own that begins anew each time. */
export function DocumentMove({ cacheId, record: given, visible, closeMoveModal }: Props) {
  const { colors } = useTheme();
  const record = useAppSelector(state => getDocumentById(state)(cacheId)) ?? given;
  const document = useMemo(() => record && documentToViewModel(record), [record]);
  return (
    <AppModal visible={visible && Boolean(document)} onRequestClose={closeMoveModal}>
      <View style={[styles.window, { backgroundColor: colors.bodyFrontBg }]}>
        {document ? <MoveDocumentScreen document={document} closeMoveModal={closeMoveModal} /> : null}
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  window: {
    flex: 1,
    marginTop: TOP_SAFE_AREA + 10,
    borderTopStartRadius: 15,
    borderTopEndRadius: 15,
    overflow: 'hidden',
  },
});
