/*
 * Gathers the composer's reducers under their state keys; connect adds its toasts to the toast
 * table when called.
 */
import { registerToasts } from '@/ui/toasts/toastTable';

import { gifs } from './gifs/gifs';
import { toasts } from './toasts';
import { featuredImage } from './uploads/featuredImage';
import { files, media, preview, videos } from './uploads/uploadSlices';

export const reducers = { media, videos, files, preview, gifs, featuredImage };

export const connect = () => registerToasts(toasts);
