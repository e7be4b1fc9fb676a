import { gifs } from './gifs/gifs';
import { featuredImage } from './uploads/featuredImage';
import { files, media, preview, videos } from './uploads/uploadSlices';

export const reducers = { media, videos, files, preview, gifs, featuredImage };
