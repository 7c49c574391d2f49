/** `npm run build`: brings dist/site up to date. */
import { buildSite } from './build-site';

await buildSite((line) => process.stdout.write(`${line}\n`));
