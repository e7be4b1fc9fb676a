/** From a source that nobody can guess. */
export interface Random {
  bytes(count: number): Uint8Array;
  uuid(): string; // version 4
}
