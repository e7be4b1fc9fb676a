/*
 * Checks uploads against a site's limits on size and count, which may come as numbers or as text.
 */
import { extensionsList } from '@/common/files';

type Limit = number | string | null | undefined;
/**
 * A limit of 0 or null means none. A value equal to the limit still fits, and an undefined one
 * becomes NaN, which is never over.
 */
const isOver = (value: number | undefined, limit: Limit) => Boolean(limit) && Number(value) > Number(limit);

/** Bytes against megabytes. Without a limit everything fits. */
export const isImageExceedingSizeLimit = (size: number | undefined, limit: Limit): boolean =>
  isOver(Number(size) / 1_000_000, limit);

/**
 * With a limit of "5", five pictures pass and a sixth doesn't.
 */
export const isImageExceedingCountLimit = (count: number | undefined, limit: Limit): boolean =>
  isOver(count, limit);

export const FILE_TYPE_WHITELIST_ANDROID = extensionsList;
