import { isSelfLoc, isValidDomain, isValidUrl } from '../addresses';
import { breakFrames, getParentLocation, isXFSWhiteListed } from '../framing';

Object.assign(window, { getParentLocation, isSelfLoc, isXFSWhiteListed, isValidDomain, isValidUrl });

breakFrames();
