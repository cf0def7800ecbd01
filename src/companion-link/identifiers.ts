import { z } from "zod";

export const uuidSchema = z
  .string()
  .regex(/^[0-9a-f]{8}-[0-9a-f]{4}-[1-5][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i);

export const safeIdentifierSchema = z.string().regex(/^[A-Za-z0-9._:-]{1,128}$/);

/** The SHA-256 of a device's public key, in Base64url. */
export const DEVICE_ID_PATTERN = /^[A-Za-z0-9_-]{43}$/;
export const deviceIdSchema = z.string().regex(DEVICE_ID_PATTERN);
