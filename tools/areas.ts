/** Features stand in areas, the same ones for screens, legacy pages, the bank's answers and journeys. */
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { root, withTrial } from './site';

/** Every feature's folder and every area's `shared`, from the project's root. */
export async function domainFolders(hasTrial = withTrial): Promise<string[]> {
  const areas = await foldersIn('src/domains');
  const features = (await Promise.all(areas.map(foldersIn))).flat();
  return hasTrial ? [...features, 'src/lumora/trial'] : features;
}

async function foldersIn(folder: string): Promise<string[]> {
  const entries = await readdir(join(root, folder), { withFileTypes: true });
  return entries
    .filter((entry) => entry.isDirectory())
    .map(({ name }) => `${folder}/${name}`)
    .sort();
}
