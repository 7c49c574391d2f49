import { versioned } from './versions';

/**
 * Adds a script to the page and settles with its outcome. Our own scripts are modules, which share code with
 * one another; those of others are classic scripts.
 */
export const loadScript = (address: string): Promise<void> =>
  new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.src = versioned(address);
    if (new URL(address, document.baseURI).origin === location.origin) script.type = 'module';
    script.addEventListener('load', () => resolve());
    script.addEventListener('error', () => reject(new Error(`${address} did not load`)));
    document.head.append(script);
  });
