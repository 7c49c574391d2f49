import Handlebars from 'handlebars';
import type { Plugin } from 'vite';

/** Compiles the legacy pages' templates ahead of time, since a page may not run code that it puts together. */
export const templates = (): Plugin => ({
  name: 'templates',
  transform: {
    filter: { id: /\.hbs$/ },
    handler: (source, file) => {
      if (source.includes('{{{'))
        throw new Error(`${file}: markup from outside goes through {{markup text}}`);
      return `import Handlebars from 'handlebars/runtime';
       export default Handlebars.template(${Handlebars.precompile(source) as string});`;
    },
  },
});
