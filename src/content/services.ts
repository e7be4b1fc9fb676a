import { serviceUrl } from '@/config/build/buildConfig';

/** Outside services that content leads to. */
export const services = {
  documentViewer: `${serviceUrl('docs.google.com')}/viewer`,
  tikTok: serviceUrl('www.tiktok.com'),
  youtube: serviceUrl('www.youtube.com'),
  vimeo: serviceUrl('vimeo.com'),
  vimeoPlayer: serviceUrl('player.vimeo.com'),
  vimeoApi: serviceUrl('api.vimeo.com'),
  wistia: serviceUrl('fast.wistia.com'),
  bunny: serviceUrl('assets.mediadelivery.net'),
};
