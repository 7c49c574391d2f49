/** Builds what has changed and serves the app with the stand-in bank and phone. */
import { customer } from '#stand-ins/bank/customer';
import { startBank } from '#stand-ins/bank/bank';
import { buildSite } from './build-site';
import { siteFolder } from './site';

const say = (line: string) => process.stdout.write(`${line}\n`);

await buildSite(say);
const bank = await startBank({ port: Number(process.env['PORT'] ?? 4747), siteFolder });
say(`\nQuenlo runs at ${bank.address}`);
say(`Demo customer: ${customer.userId}, password ${customer.password}\n`);
