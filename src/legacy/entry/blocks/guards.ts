import { setGlobals } from '#base/page-globals';
import { isSelfLoc, isValidDomain, isValidUrl } from '../addresses';
import { breakFrames, getParentLocation, isXFSWhiteListed } from '../framing';

const guards = { getParentLocation, isSelfLoc, isXFSWhiteListed, isValidDomain, isValidUrl };
type Guards = typeof guards;

declare global {
  interface Window extends Guards {}
}

setGlobals(guards);

breakFrames();
