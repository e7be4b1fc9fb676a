import { buildConfig } from '@/config/build/buildConfig';

const uploads = `${buildConfig.server_url}/wp-content/uploads`;

export const photo = `${uploads}/photo/tides-600x400.png`;
export const badge = `${uploads}/icon/document.svg`;
export const sound = `${uploads}/file/bells.mp3`;

/** Pages of the site are asked for with the member's headers. */
export const terms = { uri: `${buildConfig.server_url}/terms/`, headers: { accessToken: '' } };
