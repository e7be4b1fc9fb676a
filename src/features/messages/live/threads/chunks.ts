import type { ChunkRecord } from '@/records/live';

/** Bytes that fit into one event. */
export const LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD = 8000;

/** Pieces of a JSON text, each about as long as fits; the last one takes the rest. */
export function getLiveMessageChunks(text: string, count: number, length: number): ChunkRecord[] {
  const id = Math.random();
  return Array.from({ length: count }, (_, index) => {
    const isLast = index === count - 1;
    return {
      message_chunk_id: id,
      message_chunk_index: index,
      message_total_chunk: count,
      message_chunk_final: isLast,
      message_chunk: text.slice(index * length, isLast ? undefined : (index + 1) * length),
    };
  });
}

/** Events that carry a record: itself when it fits, else its pieces. */
export function toEvents(record: object): object[] {
  const text = JSON.stringify(record);
  const size = new TextEncoder().encode(text).length;
  const count = Math.ceil(size / LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD);
  if (count <= 1) return [record];
  const length = Math.round((text.length * LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD) / size);
  return getLiveMessageChunks(text, count, length);
}

export const isChunk = (data: object): data is ChunkRecord =>
  typeof (data as Partial<ChunkRecord>).message_chunk_id === 'number';

const mostChunks = 1000; // a false index must not fill the memory
export const isInRange = ({ message_chunk_index: index }: ChunkRecord) =>
  Number.isInteger(index) && index >= 0 && index < mostChunks;

/** The record, once its last piece is there. */
export function joinChunks(last: ChunkRecord, others: Iterable<ChunkRecord | undefined> = []): unknown {
  const pieces = [...others];
  pieces[last.message_chunk_index] = last;
  return JSON.parse(pieces.map(piece => piece?.message_chunk ?? '').join(''));
}
