/*
 * Makes action creators for the common shapes of actions. The type is fixed first, and the
 * function that comes out takes the id and the data.
 */
import { make } from '@/store/creators';

export type Id = number | string;

// Most requests begin, succeed and fail in the same form.
export const ofId =
  <T extends string>(type: T) =>
  (id: Id) =>
    make(type, { id });

export const failureOf =
  <T extends string>(type: T) =>
  (id: Id, errorMessage: string) =>
    make(type, { id, errorMessage });

/**
 * The empty first call lets the caller name D while T is still inferred from the type string, as
 * TypeScript can't infer only some type arguments of one call.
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

export const plain =
  <T extends string>(type: T) =>
  () =>
    make(type, {});
