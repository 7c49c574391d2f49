/** Whatever the pages say is kept from the phone's log; only warnings pass. */
const silent = () => {};
Object.assign(console, { log: silent, debug: silent, info: silent, error: silent });
