import { Hono } from "hono";
import type { Sample } from "../access";

export const creation = new Hono<Sample>();
