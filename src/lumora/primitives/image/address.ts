import { assetBase } from '#core/app/addresses';

/** A whole address stays as it is; a file's name is looked for among the app's pictures, in these folders. */
export function pictureAddress(image: string, ...folders: (string | undefined)[]): string {
  if (/^(\/|https?:|data:image\/|blob:)/.test(image)) return image;
  return encodeURI([`${assetBase}images`, ...folders, image].filter(Boolean).join('/'));
}
