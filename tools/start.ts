/** Builds what has changed and serves the app with the stand-in bank and phone. */
import { startBank } from '#stand-ins/bank/bank';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { demoPassword, everybody } from '#stand-ins/bank/books/people';
import { codeByMessage, longCodeByMessage } from '#stand-ins/bank/code-by-message';
import { allMarkets, type MarketName } from '#stand-ins/bank/markets';
import { buildSite } from './build-site';
import { siteFolder } from './site';

const say = (line: string) => process.stdout.write(`${line}\n`);
/**
 * Names left unset stay undefined and go to the bank as such. For SIGNING, whatever isn't exactly
 * `Y` counts as `N`.
 */
const { PORT = '4747', MARKET, LOCALE, SIGNING } = process.env;

// The bank comes first: a wrong name is told without waiting for a build.
const bank = await startBank({
  port: Number(PORT),
  siteFolder,
  market: MARKET as MarketName | undefined,
  locale: LOCALE,
  signingRule: SIGNING === 'Y' ? 'Y' : 'N',
}).catch((error: unknown) => {
  // Two failures end in one plain line: a port in use, and a RangeError, whose own message is
  // shown. Others are thrown on with their stack.
  const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  if (!isTaken && !(error instanceof RangeError)) throw error;
  console.error(
    error instanceof RangeError ? error.message : `Port ${PORT} is taken. Choose another with PORT.`,
  );
  // Since this never returns, `bank` is a started bank for all the code below.
  process.exit(1);
});
// The bank already holds its port by now, but its address is told only at the end, when the build
// is done.
await buildSite(say);

say('\nMarkets, as in MARKET=HK npm start');
// The mark goes by the market that the bank runs with, not by MARKET, so it is right without that
// too.
for (const { name, currency, locales } of allMarkets)
  say(`${name === bank.market.name ? '>' : ' '} ${name.padEnd(15)}${currency}; ${locales.join(', ')}`);
say(`\nCustomers, all with the password ${demoPassword} and the PIN ${cardPrint.pin}`);
for (const [userId, { firstName, lastName, story }] of everybody)
  say(`  ${userId.padEnd(15)}${firstName} ${lastName}: ${story}`);
say(
  `\nThe code in messages from the bank is ${codeByMessage}, or ${longCodeByMessage} where it asks for ten digits.`,
);
say(`\nQuenlo runs at ${bank.address}`);
say("The tab at its right edge opens the phone's home, with a way into every feature.\n");
