import { createLogger, type Plugin } from 'vite';

/** Components have selectors of the framework's own, which it rewrites after the build has read them. */
const ofTheFramework = /'(host-context|ng-deep)' is not recognized/;

/**
 * Fails the build on a style that can't be read. The Angular plugin would catch the parser's error and go on without
 * the component's styles; so the parser is told to warn instead, and its warnings are the build's errors.
 */
export function strictStyles(): Plugin {
  const faults: string[] = [];
  const logger = createLogger('warn');
  const warn: typeof logger.warn = (message, options) => {
    if (!message.includes('[lightningcss')) logger.warn(message, options);
    else if (!ofTheFramework.test(message)) faults.push(message);
  };
  return {
    name: 'strict-styles',
    config: () => ({
      customLogger: { ...logger, warn },
      css: { transformer: 'lightningcss', lightningcss: { errorRecovery: true } },
    }),
    generateBundle() {
      if (faults.length > 0) this.error(`Styles that can't be read:\n${faults.splice(0).join('\n')}`);
    },
  };
}
