/*
 * Builds action creators in steps: the type comes first, and the function it returns takes the
 * fields that `make` merges with it. The type parameter keeps the literal, so reducers can tell
 * the actions apart.
 */
import type { Id } from '@/common/records';

import { make } from './creators';

// Most requests begin, succeed and fail in the same forms.
export const plain =
  <T extends string>(type: T) =>
  () =>
    make(type, {});

export const ofId =
  <T extends string>(type: T) =>
  (id: Id) =>
    make(type, { id });

export const failureOf =
  <T extends string>(type: T) =>
  (id: Id, errorMessage: string) =>
    make(type, { id, errorMessage });

/**
 * The empty first call lets a caller name D while T is still inferred from the type.
 */
export const answerOf =
  <D>() =>
  <T extends string>(type: T) =>
  (id: Id, data: D) =>
    make(type, { id, data });

export const responseOf =
  <R>() =>
  <T extends string>(type: T) =>
  (id: Id, response: R) =>
    make(type, { id, response });
